#pragma once

#include "app/boot/BootObject.h"

/// The boot object of the live build: entrance, content, patches, modules, and then the login.
class Logo final : public BootObject {
public:
    static void Describe(Fields& fields);

    static inline Ref<SceneObject> LogoRoot;

    Logo() : BootObject(ResourceBoot::Build::Live, "EN") {}

    const std::string& Language() const { return language_; }

    /// Applies the patches of game, framework and SDK, in this order. One that is refused throws: those before it stay
    /// applied, those after it are not looked at.
    static void PatchCode();

private:
    void WhenCreated() override;
    void Init() override;
    Task Boot() override;
    static void InitializeGameRuntimeSettings();
};
