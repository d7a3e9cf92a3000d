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

    /// Called once before `Boot`.
    virtual void Init() = 0;
    virtual Task Boot() = 0;

    /// Requests the server addresses from the entrance service. Repeats the request until the service answers.
    static Task RequestEntrance();
    /// Downloads changed content. When the task has finished, assets can be loaded, even if the download failed.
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
