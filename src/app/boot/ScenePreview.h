#pragma once

#include "app/boot/BootObject.h"
#include "app/boot/SdkStart.h"
#include "base/Result.h"

/// The boot component that shows one scene of the content instead of the game. Loads the content that ships with the
/// program and starts the modules, but does not connect to the game server and runs no stage.
class ScenePreview final : public BootObject {
public:
    /// Starts the application with `firstScene`, runs frames until the content is available, and then adds `scene`. If
    /// `scene` does not exist, fails before the application starts.
    static Status Start(const std::string& firstScene, const std::string& scene);
    static bool IsWanted() { return isWanted_; }

    ScenePreview() : BootObject(ResourceBoot::Build::Demo, "EN") {}

private:
    void Init() override { SdkStart::InitializeSDK({}); }
    Task Boot() override { return resources_.LoadShippedRes(); }

    static inline bool isWanted_ = false;
};
