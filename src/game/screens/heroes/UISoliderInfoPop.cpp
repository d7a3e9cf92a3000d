/*
 * Shows one soldier kind in a popup and lets the player step through its levels with two arrows.
 * `OnShown` copies the level rows from the passed data and draws the portrait once. `ShowLevel`
 * then redraws the level's details and the arrows for `levelIndex`, at opening and after each
 * `Turn`.
 */
#include "game/screens/heroes/UISoliderInfoPop.h"

#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/graphics/Image.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/screens/ArmyCard.h"
#include "game/screens/GameScreen.h"
#include "ui/tools/UIHelper.h"
#include "ui/tools/UITools.h"

namespace UI {

using Qelt::Localization::LocalizationMgr;

namespace {

constexpr Vector2 kBelowPortrait{0, -200};
constexpr std::pair<int, const char*> kStagesByRarity[] = {{2, "green"}, {3, "blue"}, {4, "purple"}, {5, "orange"}};

// A disabled arrow turns grey and also stops receiving taps.
void EnableArrow(const View& arrow, bool enabled) {
    arrow.SetColor(enabled ? UITools::GameColor::Yellow : UITools::GameColor::Grey);
    arrow.Get<Graphic>()->hitTarget = enabled;
}

}  // namespace

void UISoliderInfoPop::OnLoad() {
    UIPopWinBase::OnLoad();
    panel_ = GetChild("Root/Panel");
    for (const auto& [arrow, step] : {std::pair{"Left", -1}, std::pair{"Right", 1}}) {
        panel_[arrow].OnClick([window = Ref(this), step = step] {
            if (window) window->Turn(step);
        });
    }
}

void UISoliderInfoPop::OnShown() {
    UIBase::OnShown();
    const auto data = DataAs<UISoliderInfoPopData>();
    // Without a kind there is nothing to draw, so the popup logs an error and closes before it
    // touches the list.
    if (!data || !data->sameSolider) {
        Qelt::D::Error("UISoliderInfoPop was opened without a kind of soldier");
        return Hide();
    }
    const Game::Data::SameSolider& kind = *data->sameSolider;
    soliderList.clear();
    // The order of the dictionary becomes the order in which the arrows step through the levels.
    for (const auto& [armyId, level] : kind.soliderSameTypeDic) soliderList.push_back(level.cfg);
    // The index may remain from the last kind shown, and could lie beyond the end of a shorter
    // list.
    levelIndex = 0;
    SetTopTitle(LocalizationMgr::Get(kind.name));
    ShowPortrait(*kind.cfg);
    ShowLevel();
}

// The portrait belongs to the kind, not to a level, so turning does not redraw it. With a portrait
// the panel sits 200 units lower; without one it returns to zero, which undoes the shift from an
// earlier kind.
void UISoliderInfoPop::ShowPortrait(const Cfg::G::CArmyCfg& kind) {
    const View portrait = panel_["PortraitImg"];
    const bool hasPortrait = !kind.PortraitImage().empty();
    portrait.Show(hasPortrait);
    panel_.Get<UiRect>()->SetAnchoredPosition(hasPortrait ? kBelowPortrait : Vector2::Zero());
    if (!hasPortrait) return;
    // At most one stage is visible: rarity 3 shows `blue` and hides the other three, and a rarity
    // outside 2 to 5 hides all four.
    for (const auto& [rarity, stage] : kStagesByRarity) portrait[stage].Show(rarity == kind.Rarity());
    Public::UIHelper::SetImage(portrait["Soldier"].Get<Image>(),
                               Format(Cfg::G::CArmyCfg::kPortraitPath, kind.PortraitImage()), /*asyncMode=*/false);
}

// Needs at least one level, because `at` throws on an empty list. With three levels, index 0
// enables only the right arrow, index 1 both, and index 2 only the left. A single level disables
// both.
void UISoliderInfoPop::ShowLevel() {
    const Cfg::G::CArmyCfg& army = *soliderList.at(levelIndex);
    EnableArrow(panel_["Left"], levelIndex > 0);
    EnableArrow(panel_["Right"], levelIndex + 1 < std::ssize(soliderList));

    panel_["Frame/Quality"].SetColor(UITools::GetQualityColor(army.Rarity()));
    panel_["Head"].SetSprite(ArmyCard::kAtlas, army.Icon());
    panel_["Head/Text"].SetText(Format("Lv.{0}", army.Quality()));
    panel_["Title/Text"].SetText(LocalizationMgr::Get(army.Name()));
    panel_["Introduce/Text"].SetText(LocalizationMgr::Get(army.Desc()));
    panel_["Text"].SetText(LocalizationMgr::Get(army.UnlockDesc()));
    panel_["Attr/Hp/Count"].SetNumber(army.MaxHp());
    panel_["Attr/Attack/Count"].SetNumber(army.Atk());
    panel_["Attr/Speed/Count"].SetNumber(army.MidSpeed());
    panel_["Attr/Deffance/Count"].SetNumber(army.Def());
    panel_["Attr/Land/Count"].SetNumber(army.ArmyCount());
}

void UISoliderInfoPop::Turn(int step) {
    GameScreen::PlaySound(GameAudioID::ui_button_click);
    // Keeps the index in the list: with three levels, a step of 1 from index 2 stays at 2.
    levelIndex = std::clamp<int>(levelIndex + step, 0, std::ssize(soliderList) - 1);
    ShowLevel();
}

}  // namespace UI
