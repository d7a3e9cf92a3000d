#pragma once

#include "engine/scene/SceneObject.h"

class Animated;
class Button;
class Camera;
class ControlLog;
class RecyclingList;
class Slider;
class Sprite;
class Toggle;

/// The main component of the scene "Controls", which shows the controls of the UI kit. Connects the controls to the
/// objects that they change.
class ControlsScene final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void FirstFrame() override;

    void ShowChosenPage(bool);
    void Zoom(float share);
    void March(bool on);
    Ref<SceneObject> MakeRosterRow(int index);

    Ref<ControlLog> log_;
    Ref<Button> close_;
    /// Each tab shows the page with the same name.
    Ref<SceneObject> tabs_;
    Ref<SceneObject> pages_;
    Ref<Slider> zoom_;
    /// Contains the second camera and the objects that it shows.
    Ref<SceneObject> stage_;
    Ref<Camera> camera_;
    Ref<Toggle> march_;
    Ref<Animated> marchers_;
    Ref<Slider> bananas_;
    Ref<Slider> bananaMeter_;
    Ref<RecyclingList> roster_;
    /// The pictures of the roster's rows. After the last picture, the first one is used again.
    std::vector<Ref<Sprite>> heads_;
    std::vector<std::string> names_;
};
