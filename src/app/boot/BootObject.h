#pragma once

#include "app/boot/ResourceBoot.h"
#include "core/resources/assets/Assets.h"
#include "engine/scene/Component.h"

/// The base of the boot components. The first scene has one boot component, which exists until the program ends. It
/// runs `Boot` once, updates `Main` in every frame, and fires the events for pause and resume.
class BootObject : public Component {
public:
    int LanguageID() const;
    /// Sets `LocalizationMgr::LanguageID` to `id` + 1.
    void SetLanguageID(int id);

protected:
    BootObject(ResourceBoot::Build build, std::string language) : resources_(build), language_(std::move(language)) {}

    void WhenCreated() override;
    void FirstFrame() override;

    /// Prepares identifiers, outside services and device settings.
    virtual void Init() = 0;
    /// Runs the start of the program, from the loading screen to the first stage.
    virtual Task Boot() = 0;

    /// Repeats the entrance request until it succeeds, without a time-out.
    static Task RequestEntrance();
    /// Updates the content. Afterwards assets can be loaded, even if the content server failed.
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
