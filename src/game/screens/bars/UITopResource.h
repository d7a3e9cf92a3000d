#pragma once

#include <vector>

#include "engine/tasks/Task.h"
#include "foundation/utilities/ObjectPool.h"
#include "game/progress/GameCurrencyEnum.h"
#include "game/screens/View.h"

namespace UI {

/// The currency bar: gold and diamonds, each with a button that opens the shop, and a return button. All screens share
/// one bar, so each screen sets the callbacks when it is shown.
class UITopResource final : public Object {
public:
    ~UITopResource() override;

    void Load();
    void Init();
    /// Moves the bar to a screen. `order` is stored but not used, because the bar is drawn with its screen.
    void InitShowPos(SceneObject& parent, int order);
    void Show();
    /// Does nothing: the bar stays on the hidden screen until the next screen moves it.
    void Close() {}

    void UpdateCoinCount();
    void SetTopBarEnable(bool enable) { topBarObj.Show(enable); }
    /// Shows or hides gold and diamonds, but not the return button.
    void ShowAmounts(bool shown);
    void SetReturnCallBack(bool isShowReturn, Callback<> action);
    void SetClickShopCallBack(Callback<> action) { clickGoShop_ = std::move(action); }
    void ClearClickShopCallBack() { clickGoShop_ = nullptr; }

    /// Lets ten coins or diamonds fly from `start`, or from the middle of the screen, to their counter.
    void Fly(GameCurrencyEnum type, Ref<SceneObject> start = nullptr);

    View topBarObj;
    int sortingOrder = 0;

private:
    using Pool = ObjectPool<Ref<SceneObject>>;

    struct FlyingCurrency {
        View model;
        View counter;
        int sound = 0;
        Pool pool{30};
    };

    void OnClickAdd();
    void OnClickReturn() { returnBackAction_(); }

    FlyingCurrency& FlockOf(GameCurrencyEnum type) {
        return type == GameCurrencyEnum::CURRENCY_GOLD ? coins_ : diamonds_;
    }
    void FlyToCounter(GameCurrencyEnum type, Ref<SceneObject> flyer);
    void OnArrived(GameCurrencyEnum type, Ref<SceneObject> flyer);
    void ReturnToPool(Ref<SceneObject> effect);
    static Task RealseEffect(Ref<UITopResource> bar);

    Callback<> returnBackAction_;
    Callback<> clickGoShop_;
    FlyingCurrency coins_;
    FlyingCurrency diamonds_;
    std::vector<Ref<SceneObject>> flying_;
    /// The effects for the arrival of a coin or diamond.
    Pool effectPool_{30};
};

}  // namespace UI
