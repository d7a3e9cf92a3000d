/*
 * Shows the gold and diamond amounts and animates currency that flies to its counter. One bar
 * moves between screens: `Load` and `Init` prepare it once, then `InitShowPos` and `Show` run for
 * each screen. `Fly` starts a burst, and each flyer continues through `FlyToCounter` to
 * `OnArrived`, which returns it to its pool and plays an effect. Delayed callbacks hold a `Ref` to
 * the bar and test it, because the bar may be gone by then.
 */
#include "game/screens/bars/UITopResource.h"

#include "core/MainConfig.h"
#include "core/resources/ResourceDict.h"
#include "core/resources/ResourceMgr.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/frame/NTimer.h"
#include "foundation/utilities/PseudoRandom.h"
#include "game/developer/UIGmWindow.h"
#include "game/save/GameData.h"
#include "game/screens/GameScreen.h"
#include "game/widgets/PlayParabolaAnimation.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UIStringUtils.h"

namespace UI {
namespace {

constexpr Vector2 kBarOffset{6.1989f, -9.9659f};

constexpr float kBurstRadius = 128;
constexpr float kBurstBend = 160;
// One entry per flyer, so the length of this list sets how many fly. The different times spread
// out the arrivals.
constexpr float kBurstSeconds[] = {0, 0.1f, 0.2f, 0.4f, 0.4f, 0.5f, 0.5f, 0.5f, 0.6f, 0.6f};
constexpr Vector3 kInFrontOfScreen{0, 0, -8};
constexpr float kFlightSeconds = 0.3f;
constexpr float kArrivalEffectSeconds = 1;
constexpr float kCleanupDelay = 5;

/// Adds half a coin before the text is truncated. Otherwise a rounding error would turn 1200 into "1.1K".
std::string ShortAmount(int32_t amount) {
    return UIStringUtils::ExchangeValueTruncate(amount < 1000 ? amount : amount + 0.5, 1);
}

void OpenDeveloperWindow() {
    if (MainConfig::I && MainConfig::I->developerModel) WndMgr::Show<UIGmWindow>();
}

/// Takes an object from the pool, or copies `model` if the pool is empty.
Ref<SceneObject> TakeFromPool(ObjectPool<Ref<SceneObject>>& pool, const View& model, const View& parent,
                              Vector3 position) {
    const Ref<SceneObject> object = pool.Count() > 0 ? pool.Get() : Templates::Copy(*model.Object(), parent.Object());
    object->SetPosition(position);
    object->SetActive(true);
    return object;
}

// Picks a random end point for the burst. The angles are drawn separately: the height varies by
// about 98 units up or down (128 * sin 50°), and the sideways shift runs from about 82 right (128
// * cos 50°) to 111 left (128 * cos 150°).
Vector3 BurstTargetAround(Vector3 start) {
    const float rise = static_cast<float>(PseudoRandom::Range(-50, 50)) * Maths::kDegreesToRadians;
    const float side = static_cast<float>(PseudoRandom::Range(50, 150)) * Maths::kDegreesToRadians;
    return start + Vector3{std::cos(side), std::sin(rise), 0} * kBurstRadius;
}

}  // namespace

// The event is registered with this bar as its owner, so the registration must end before the bar
// does.
UITopResource::~UITopResource() { EventMgr::UnregisterEvent(this); }

void UITopResource::Load() {
    if (topBarObj) return;
    topBarObj = Qelt::ResourceMgr::LoadGameObject(ResourceDict::UIWndVt6Demo("TopResource/UITopResource"));
    topBarObj->SetName("CommonTopBar");
}

// Needs the object from `Load`, because all paths below start from it.
void UITopResource::Init() {
    coins_ = {topBarObj["FlyRoot/ui_baoxiang_jinbi"], topBarObj["Root/Gold/Img"], GameAudioID::gold_in};
    diamonds_ = {topBarObj["FlyRoot/ui_zhuanshi_loop"], topBarObj["Root/Stone/Img"], GameAudioID::diamond_in};
    for (const View& purse : {topBarObj["Root/Gold"], topBarObj["Root/Stone"]}) {
        purse["Add"].OnClick(Bind(this, &UITopResource::OnClickAdd));
        purse["Img"].OnClick(&OpenDeveloperWindow);
    }
    topBarObj["Root/Return"].OnClick(Bind(this, &UITopResource::OnClickReturn));
    EventMgr::RegisterEvent(TEventType::UpdateCoinCount, Bind(this, &UITopResource::UpdateCoinCount), this);
}

void UITopResource::InitShowPos(SceneObject& parent, int order) {
    // Destroys the coins that still fly on the previous screen, because they must not appear on this screen.
    for (const Ref<SceneObject>& flyer : std::exchange(flying_, {})) DestroyNow(flyer);
    topBarObj->SetParent(parent);
    // Scale and position are relative to the parent, so they are set after the move to the new
    // one.
    topBarObj->SetLocalScale(Vector3::One());
    topBarObj->SetLocalPosition(Vector3::Zero());
    UiRect& rect = *topBarObj.Get<UiRect>();
    rect.SetAnchors(Anchors::Stretch());
    // Equal offsets shift the stretched bar without changing its size.
    rect.SetOffsets(kBarOffset, kBarOffset);
    sortingOrder = order;
}

void UITopResource::Show() {
    UpdateCoinCount();
    // An earlier screen may have hidden the amounts on this shared bar, so they are switched on
    // again.
    ShowAmounts(true);
    SetTopBarEnable(true);
}

void UITopResource::UpdateCoinCount() {
    Game::Data::CurrencyGameData& currency = Game::Data::GameData::I().CurrencyData();
    const auto show = [this](std::string_view path, int32_t amount) {
        if (const View label = topBarObj[path]) label.SetText(ShortAmount(amount));
    };
    show("Root/Gold/Text", currency.ResGold());
    show("Root/Stone/Text", currency.ResDiamond());
}

void UITopResource::ShowAmounts(bool shown) {
    topBarObj["Root/Gold"].Show(shown);
    topBarObj["Root/Stone"].Show(shown);
}

void UITopResource::SetReturnCallBack(bool isShowReturn, Callback<> action) {
    // The callback is replaced even when the button is hidden, so the previous screen's action
    // does not stay behind.
    returnBackAction_ = std::move(action);
    topBarObj["Root/Return"].Show(isShowReturn);
}

void UITopResource::OnClickAdd() {
    GameScreen::PlaySound(GameAudioID::ui_panel_common_open);
    clickGoShop_();
}

void UITopResource::Fly(GameCurrencyEnum type, Ref<SceneObject> start) {
    // Any type other than gold uses the diamond model, counter and sound.
    FlyingCurrency& flock = FlockOf(type);
    const View flyRoot = topBarObj["FlyRoot"];
    const Vector3 from = start ? start->Position() : flyRoot->Position() + kInFrontOfScreen;
    GameScreen::PlaySound(flock.sound);

    for (const float seconds : kBurstSeconds) {
        // Flyers are recorded in `flying_` so that `InitShowPos` can destroy them if the screen
        // changes during the flight.
        const Ref<SceneObject> flyer = flying_.emplace_back(TakeFromPool(flock.pool, flock.model, flyRoot, from));
        PlayParabolaAnimation& burst = *flyer->GetOrAddComponent<PlayParabolaAnimation>();
        burst.SetDuration(seconds);
        burst.IsXRandom = burst.IsYRandom = true;
        burst.MinOffsetX = burst.MinOffsetY = -kBurstBend;
        burst.MaxOffsetX = burst.MaxOffsetY = kBurstBend;
        burst.BeginPlay(from, BurstTargetAround(from), nullptr, /*isOffset=*/false, [bar = Ref(this), type, flyer] {
            if (bar) bar->FlyToCounter(type, flyer);
        });
    }
    Qelt::CoroutineMgr::StartCoroutine(RealseEffect(this));
}

void UITopResource::FlyToCounter(GameCurrencyEnum type, Ref<SceneObject> flyer) {
    Tween::Move(flyer, FlockOf(type).counter->Position(), kFlightSeconds).WhenCompleted([bar = Ref(this), type, flyer] {
        if (bar) bar->OnArrived(type, flyer);
    });
}

void UITopResource::OnArrived(GameCurrencyEnum type, Ref<SceneObject> flyer) {
    FlyingCurrency& flock = FlockOf(type);
    // The flyer must leave `flying_` before it enters the pool. Otherwise the next `InitShowPos`
    // would destroy an object that the pool still holds.
    std::erase(flying_, flyer);
    flyer->SetActive(false);
    flock.pool.Release(flyer);

    const Ref<SceneObject> effect = TakeFromPool(effectPool_, topBarObj["FlyRoot/ui_chouka_get"],
                                                 topBarObj["FlyRoot/EndEff"], flock.counter->Position());
    Qelt::NTimer::CountDown(kArrivalEffectSeconds, [bar = Ref(this), effect] {
        if (bar) bar->ReturnToPool(effect);
    });
}

void UITopResource::ReturnToPool(Ref<SceneObject> effect) {
    // Both the timer in `OnArrived` and `RealseEffect` may return the same effect. The first call
    // makes it inactive, so the second one stops here and the pool does not get it twice.
    if (!effect || !effect->IsActiveItself()) return;
    effect->SetActive(false);
    effectPool_.Release(effect);
}

// Collects effects that are still active under `EndEff` after the delay. It is static and takes a
// `Ref`, because the bar can be destroyed during the wait.
Task UITopResource::RealseEffect(Ref<UITopResource> bar) {
    co_await Wait::Seconds(kCleanupDelay);
    if (!bar || !bar->topBarObj) co_return;
    for (const Ref<SceneObject>& effect : bar->topBarObj["FlyRoot/EndEff"]->Children()) bar->ReturnToPool(effect);
}

}  // namespace UI
