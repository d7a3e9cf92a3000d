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

/// Gives the controls of the scene "Controls" something to do.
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
    /// Each tab shows the page of its name.
    Ref<SceneObject> tabs_;
    Ref<SceneObject> pages_;
    Ref<Slider> zoom_;
    /// Holds the second camera and what it films.
    Ref<SceneObject> stage_;
    Ref<Camera> camera_;
    Ref<Toggle> march_;
    Ref<Animated> marchers_;
    Ref<Slider> bananas_;
    Ref<Slider> bananaMeter_;
    Ref<RecyclingList> roster_;
    /// The rows of the roster take their turns at these.
    std::vector<Ref<Sprite>> heads_;
    std::vector<std::string> names_;
};
