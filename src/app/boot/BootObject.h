#pragma once

#include "app/boot/ResourceBoot.h"
#include "core/resources/assets/Assets.h"
#include "engine/scene/Component.h"

/// What the boot objects have in common. One lives on the first scene's root for the whole run: it runs its boot
/// routine once, gives `Main` every frame, and turns pause and resume into events.
class BootObject : public Component {
public:
    int LanguageID() const;
    /// The localization counts one further than `id`.
    void SetLanguageID(int id);

protected:
    BootObject(ResourceBoot::Build build, std::string language) : resources_(build), language_(std::move(language)) {}

    void WhenCreated() override;
    void FirstFrame() override;

    /// Identifiers, outside services and settings of the device.
    virtual void Init() = 0;
    /// From the loading screen to the first stage.
    virtual Task Boot() = 0;

    /// Asks until the entrance has answered, however long that takes.
    static Task RequestEntrance();
    /// Whatever the content server does, assets can be loaded afterwards.
    Task InitVerRes();

    ResourceBoot resources_;
    std::string language_;
    AB::AssetType loadType_ = AB::AssetType::RemoteBundle;

private:
    void EachFrame() override;
    void LateInFrame() override;
    void WhenApplicationPaused(bool paused) override;
    void WhenApplicationQuits() override;
    void WhenDestroyed() override;
};
