/*
 * Turns a world position into a burst of coins on the home screen. `BeginCoin` projects the
 * position through the idle battle's camera, then gives each coin a hop, a shake and a flight to
 * the chest. `OnArrived` takes the coins back into the pool for later bursts.
 */
#include "game/idle/FakeWarDiaCoin.h"

#include "core/scenes/GameInstance.h"
#include "engine/animation/Tween.h"
#include "engine/maths/Random.h"
#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "ui/panels/WndMgr.h"

namespace Game::Level {
namespace {

constexpr float kCoinScale = 0.5f;
constexpr float kScatter = 60;
constexpr float kCoinSpacing = 40;
constexpr float kHopHeightPerSecond = 100;
// The longest hop takes 1 s, so it is over before the shake, which lasts until 1.3 + 1 = 2.3 s.
// The flight is appended after that, so a coin arrives at 2.6 s however long its hop was.
constexpr float kShakeAfterSeconds = 1.3f;
constexpr float kShakeSeconds = 1;
constexpr Tween::Shaking kShaking{.strength = 8, .vibrato = 20, .randomness = 90};
constexpr float kFlightSeconds = 0.3f;

}  // namespace

void FakeWarDiaCoin::BeginCoin(Vector3 position) {
    const Ref<UI::UIBase> home = UI::WndMgr::Get("UIMainView");
    // Neither event is fired in this case.
    if (!home || !home->IsShow()) return;
    const Ref<SceneObject> view = home->gameObject()->Find("Root/FakeWar");
    const Rect area = view->GetComponent<UiRect>()->LocalRect();
    const Vector3 seenAt = Config::GameInstance::FakeWarCamera()->WorldToViewport(position);
    const Vector3 chest = view->PointToLocal(home->gameObject()->Find("Root/IdleReward")->Position());

    const int count = Random::Range(3, 6);
    for (int index = 0; index < count; ++index) {
        const Ref<SceneObject> coin = ActivateCoin(view);
        // Viewport coordinates run from 0 to 1. With `area.x` = -200 and a width of 400, a
        // `seenAt.x` of 0.75 gives x = 100.
        const Vector3 start{area.x + seenAt.x * area.width,
                            area.y + seenAt.y * area.height + Random::Range(-kScatter, kScatter), 0};
        // Coins land alternately right and left, ever farther out: 0, -40, 80, -120, 160.
        const Vector3 landing = start + Vector3::Right() * (kCoinSpacing * (index % 2 == 0 ? index : -index));
        const float hopSeconds = Random::Range(0.5f, 1.0f);
        coin->SetLocalPosition(start);
        // All coins arrive in the same frame. `OnArrived` is then called in the order in which the tweens were created,
        // so the call for the last coin comes last.
        Tween::Sequence(coin)
            .Append(Tween::JumpLocal(coin, landing, kHopHeightPerSecond * hopSeconds, 1, hopSeconds))
            .Insert(kShakeAfterSeconds, Tween::Shake(coin, kShakeSeconds, kShaking))
            .Append(Tween::MoveLocal(coin, {chest.x, chest.y, 0}, kFlightSeconds))
            .WhenCompleted([self = Ref(this), coin, isLast = index == count - 1] {
                if (self) self->OnArrived(coin, isLast);
            });
    }
    EventMgr::FireEvent(TEventType::FakeWarRewardGet, {true});
}

Ref<SceneObject> FakeWarDiaCoin::ActivateCoin(Ref<SceneObject> view) {
    Ref<SceneObject> coin = coinPool_.Get();
    if (!coin) {
        const Ref<SceneObject> model = view->Find("FakeWarFlyCoin");
        // The model is only a template. It stays hidden, and its copies are activated below.
        model->SetActive(false);
        coin = Templates::Copy(*model, view);
        coin->SetName("Coin");
        coin->SetLocalScale(Vector3::One() * kCoinScale);
    }
    coin->SetActive(true);
    return coin;
}

// Hides the coin before it is pooled, because it remains a child of the view.
void FakeWarDiaCoin::OnArrived(Ref<SceneObject> coin, bool isLast) {
    coin->SetActive(false);
    coinPool_.Release(coin);
    if (isLast) EventMgr::FireEvent(TEventType::FakeWarCloseGoldenChest, {true});
}

}  // namespace Game::Level
