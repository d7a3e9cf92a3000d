#pragma once

#include "app/boot/BootObject.h"

/// The boot component of the live build: requests the server addresses, downloads changed content, applies patches, and
/// then starts the modules and the login.
class Logo final : public BootObject {
public:
    static void Describe(Fields& fields);

    static inline Ref<SceneObject> LogoRoot;

    Logo() : BootObject(ResourceBoot::Build::Live, "EN") {}

    const std::string& Language() const { return language_; }

    /// Applies the patches of game, framework and SDK, in this order. Throws at the first invalid patch; the patches
    /// before it remain applied.
    static void PatchCode();

private:
    void WhenCreated() override;
    void Init() override;
    Task Boot() override;
    static void InitializeGameRuntimeSettings();
};
