#pragma once

#include <vector>

#include "engine/tasks/Task.h"
#include "foundation/utilities/ObjectPool.h"
#include "game/progress/GameCurrencyEnum.h"
#include "game/screens/View.h"

namespace UI {

/// The currency bar: gold and diamonds, the way to the shop and the way back. Its callbacks belong to the screen that
/// set them last.
class UITopResource final : public Object {
public:
    ~UITopResource() override;

    void Load();
    void Init();
    /// Moves the bar onto a screen. It is drawn with that screen: the order is only stored.
    void InitShowPos(SceneObject& parent, int order);
    void Show();
    /// Does nothing: the bar stays under the hidden screen until the next one takes it.
    void Close() {}

    void UpdateCoinCount();
    void SetTopBarEnable(bool enable) { topBarObj.Show(enable); }
    /// Gold and diamonds, but not the return button.
    void ShowAmounts(bool shown);
    void SetReturnCallBack(bool isShowReturn, Callback<> action);
    void SetClickShopCallBack(Callback<> action) { clickGoShop_ = std::move(action); }
    void ClearClickShopCallBack() { clickGoShop_ = nullptr; }

    /// Ten coins or diamonds burst from `start`, or from the middle of the screen, and fly into their counter.
    void Fly(GameCurrencyEnum type, Ref<SceneObject> start = nullptr);

    View topBarObj;
    int sortingOrder = 0;

private:
    using Pool = ObjectPool<Ref<SceneObject>>;

    /// What flies for one currency, and where to.
    struct Flock {
        View model;
        View counter;
        int sound = 0;
        Pool pool{30};
    };

    void OnClickAdd();
    void OnClickReturn() { returnBackAction_(); }

    Flock& FlockOf(GameCurrencyEnum type) { return type == GameCurrencyEnum::CURRENCY_GOLD ? coins_ : diamonds_; }
    void FlyHome(GameCurrencyEnum type, Ref<SceneObject> flyer);
    void Arrive(GameCurrencyEnum type, Ref<SceneObject> flyer);
    void PutAway(Ref<SceneObject> effect);
    static Task RealseEffect(Ref<UITopResource> bar);

    Callback<> returnBackAction_;
    Callback<> clickGoShop_;
    Flock coins_;
    Flock diamonds_;
    std::vector<Ref<SceneObject>> flying_;
    /// An arrival effect is in here exactly while it is hidden.
    Pool effectPool_{30};
};

}  // namespace UI
