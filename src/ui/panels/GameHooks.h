#pragma once

#include "base/Immortal.h"
#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"
#include "engine/object/Ref.h"

class Camera;
class SceneObject;

namespace UI {

/// What the common panels need of the game around them. Each system fills in its own; left alone they do nothing.
struct GameHooks {
    static GameHooks& Get() {
        static Immortal<GameHooks> hooks;
        return *hooks;
    }

    /// Begins the login anew.
    Callback<> restart;

    struct TopBar {
        /// Puts the currency bar, without its return button, below a panel's root and gives it.
        std::function<Ref<Object>(SceneObject& panelRoot, int sortingOrder)> show = [](SceneObject&, int) {
            return Ref<Object>();
        };
        Callback<Ref<Object>> close;
    } topBar;

    struct MainView {
        Callback<int, bool> setGroupActive;
    } mainView;

    struct Shop {
        /// Gets whether the shop is to scroll to its bottom.
        Callback<bool> open;
        /// Gets the lower and the upper offset of the shop's view.
        Callback<Vector2, Vector2> placeView;
    } shop;

    struct Map {
        /// Raised by the map, with the new zoom.
        CallbackList<float> zoomChanged;
        Ref<Camera> camera;
    } map;

    struct SaveRecord {
        std::function<int()> watchAdsCount = [] { return 0; };
        /// In milliseconds since 1970.
        std::function<int64_t()> lastWatchAdsTimeStamp = [] { return 0; };
        Callback<int> updateWatchAdsCount;
    } saveRecord;
};

}  // namespace UI
