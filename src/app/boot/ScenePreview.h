#pragma once

#include "app/boot/BootObject.h"
#include "app/boot/SdkStart.h"
#include "base/Result.h"

/// The boot object that shows one scene of the content in place of the game: the shipped bundles and the modules come
/// up, but no server is asked and no stage runs.
class ScenePreview final : public BootObject {
public:
    /// Starts the application with `firstScene` and runs frames until `scene` stands beside it. If there is no such
    /// scene it fails before anything has started.
    static Status Start(const std::string& firstScene, const std::string& scene);
    static bool IsWanted() { return isWanted_; }

    ScenePreview() : BootObject(ResourceBoot::Build::Demo, "EN") {}

private:
    void Init() override { SdkStart::InitializeSDK({}); }
    Task Boot() override { return resources_.LoadShippedRes(); }

    static inline bool isWanted_ = false;
};
