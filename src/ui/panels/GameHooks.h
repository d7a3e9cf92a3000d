#pragma once

#include "base/Immortal.h"
#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"
#include "engine/object/Ref.h"

class Camera;
class SceneObject;

namespace UI {

/// Connects the code in `ui` to the game, which sets these functions and objects. By default, the functions do nothing
/// or return a constant.
struct GameHooks {
    static GameHooks& Get() {
        static Immortal<GameHooks> hooks;
        return *hooks;
    }

    /// Restarts the login.
    Callback<> restart;

    struct TopBar {
        /// Shows the currency bar, without its return button, as a child of `panelRoot`. Returns the bar.
        std::function<Ref<Object>(SceneObject& panelRoot, int sortingOrder)> show = [](SceneObject&, int) {
            return Ref<Object>();
        };
        Callback<Ref<Object>> close;
    } topBar;

    struct MainView {
        Callback<int, bool> setGroupActive;
    } mainView;

    struct Shop {
        /// If the argument is true, the shop scrolls to the offers of gold.
        Callback<bool> open;
        /// The arguments are the offsets of the shop's page; see `UiRect::SetOffsets`.
        Callback<Vector2, Vector2> placeView;
    } shop;

    struct Map {
        /// The map invokes this with the new zoom.
        CallbackList<float> zoomChanged;
        Ref<Camera> camera;
    } map;

    /// The adverts that players can watch for a reward.
    struct Advert {
        std::function<int32_t()> leftToday = [] { return 1; };
        std::function<int64_t()> cooldownLeftMilliseconds = [] { return 0; };
        /// The time of the last advert, as returned by `GameClock::Now`. 0 if there was none.
        std::function<int64_t()> lastTimeStamp = [] { return 0; };
    } advert;
};

}  // namespace UI
