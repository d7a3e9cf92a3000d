#pragma once

#include "base/Immortal.h"
#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"
#include "engine/object/Ref.h"

class Camera;
class SceneObject;

namespace UI {

/// Functions of the game that the common panels call. The game sets these hooks. The defaults do nothing or return a
/// constant.
struct GameHooks {
    static GameHooks& Get() {
        static Immortal<GameHooks> hooks;
        return *hooks;
    }

    /// Restarts the login.
    Callback<> restart;

    struct TopBar {
        /// Shows the currency bar, without its return button, under `panelRoot` and returns the bar.
        std::function<Ref<Object>(SceneObject& panelRoot, int sortingOrder)> show = [](SceneObject&, int) {
            return Ref<Object>();
        };
        Callback<Ref<Object>> close;
    } topBar;

    struct MainView {
        Callback<int, bool> setGroupActive;
    } mainView;

    struct Shop {
        /// If the argument is true, the shop scrolls to its bottom.
        Callback<bool> open;
        /// The arguments are the lower and the upper offset of the shop's view.
        Callback<Vector2, Vector2> placeView;
    } shop;

    struct Map {
        /// The map invokes this with the new zoom.
        CallbackList<float> zoomChanged;
        Ref<Camera> camera;
    } map;

    /// The reward that players get for watching an advert.
    struct Advert {
        std::function<int32_t()> leftToday = [] { return 1; };
        std::function<int64_t()> cooldownLeftMilliseconds = [] { return 0; };
        /// In milliseconds since 1970.
        std::function<int64_t()> lastTimeStamp = [] { return 0; };
    } advert;
};

}  // namespace UI
