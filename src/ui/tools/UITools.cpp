/*
 * Provides helpers that panels share: projecting world positions into a rect, choosing colours and
 * icons by rank, passing listeners on to `UIBase`, and drawing a weighted random index. They hold
 * no state of their own, but each draw advances the shared random generator.
 */
#include "ui/tools/UITools.h"

#include <iostream>
#include <numeric>

#include "core/scenes/GameInstance.h"
#include "engine/ui/UiRect.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/utilities/PseudoRandom.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/panels/UIBase.h"

UITools::ScenePoint UITools::WordToScenePoint(const UiRect& rect, Vector3 worldPosition) {
    using Game::Config::GameInstance;
    constexpr Vector2 kRise{0, 100};
    const Vector2 onScreen = GameInstance::MainCamera()->WorldToScreen(worldPosition).XY();
    const std::optional<Vector2> point = rect.ScreenToLocal(onScreen, GameInstance::UICamera());
    if (!point) return {Vector2::Zero(), onScreen};
    // Converts the raised point separately, because 100 screen pixels need not be 100 units in the
    // rect. If this fails, both points are the same.
    return {*point, rect.ScreenToLocal(onScreen + kRise, GameInstance::UICamera()).value_or(*point)};
}

bool UITools::IsOrangeCard(const Cfg::G::CArmyCfg& army) { return army.Rarity() > 4; }

Color UITools::GetQualityColor(int quality) {
    switch (quality) {
        case 2: return Color32{0x51, 0xFF, 0x70}.ToColor();
        case 3: return Color32{0x00, 0x9A, 0xFF}.ToColor();
        case 4: return Color32{0xF1, 0x69, 0xFF}.ToColor();
        case 5: return Color32{0xFF, 0xBF, 0x00}.ToColor();
        default: return Color::White();
    }
}

std::string UITools::GetLevelIconName(int level) {
    constexpr std::array kFromLevelOne = {
        "", "level_bg_green", "level_bg_blue", "level_bg_purple", "level_bg_gold", "level_bg_red"};
    // Levels below 1 count as 1, and levels above 6 get the last name.
    return kFromLevelOne[std::clamp<int>(level, 1, kFromLevelOne.size()) - 1];
}

void UITools::AddListener(Qelt::EventTriggerType type, Ref<SceneObject> target, Qelt::UIEvent::Listener handler) {
    UI::UIBase::AddListener(type, target, std::move(handler));
}

void UITools::RemoveListenr(Qelt::EventTriggerType type, Ref<SceneObject> target) {
    if (target && target->GetComponent<Qelt::EventTriggerListener>()) UI::UIBase::RemoveListener(type, target);
}

int UITools::RandomByWeight(std::span<const int> weights) {
    const int64_t sum = std::accumulate(weights.begin(), weights.end(), int64_t{0});
    // Also covers an empty list, so `weights[0]` below exists.
    if (sum <= 0) return -1;
    // The bound `sum + 1` must fit into an `int` as well.
    const bool fitsInt = sum < std::numeric_limits<int>::max();
    const int64_t drawn =
        fitsInt ? PseudoRandom::Range(1, static_cast<int>(sum) + 1) : PseudoRandom::RangeULong(1, sum + 1);
    std::cout << "number_rand = " << drawn << '\n';
    int index = 0;
    // With the weights 1, 3 and 6, a draw of 1 gives index 0, 2 to 4 give 1, and 5 to 10 give 2.
    // An entry with weight 0 is never chosen. The running sum ends at `sum`, which is at least
    // `drawn`, so the index stays in range.
    for (int64_t reached = weights[0]; reached < drawn;) reached += weights[++index];
    return index;
}
