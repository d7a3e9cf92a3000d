/*
 * Lists the soldier kinds in two sections, owned and missing, and reacts to taps on their cards.
 * `OnLoad` connects the list and creates the tab bar. Each `OnShown` takes a new sorted snapshot
 * into `kinds_`, from which the list then fills its rows through `FillRow`. The shop callback on
 * the shared currency bar is set only while this screen is shown.
 */
#include "game/screens/heroes/UIHero.h"

#include "core/localization/LocalizationMgr.h"
#include "engine/ui/graphics/Graphic.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/save/GameData.h"
#include "game/screens/ArmyCard.h"
#include "game/screens/bars/UITopResource.h"
#include "game/screens/heroes/UISoliderInfoPop.h"
#include "game/widgets/AssetComponent.h"
#include "ui/input/PointerListener.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"
#include "ui/widgets/lists/SectionList.h"

namespace UI {

using Game::Data::GameData;
using Qelt::Localization::LocalizationMgr;

namespace {

using SoldierKind = Game::Data::HeroGameData::Kind;

constexpr char kHeroList[] = "Root/Soldier/scroll_view";
// Sections count from 1, in the order of the sizes passed to `ShowList`.
constexpr int kOwnedSection = 1;
constexpr Color kMissingFrame = Color32{0xC8, 0xD1, 0xDE}.ToColor();
constexpr Color kMissingPaper = Color32{0xE4, 0xE9, 0xF0}.ToColor();

// An owned kind opens its details. For a missing kind, the text depends on the stage: if
// `RndStage` is 5, a player at level 3 sees the lock text with the number 5, and a player at level
// 5 sees the unlock text.
void OnClickHero(const SoldierKind& kind, bool isOwned) {
    GameScreen::PlaySound(GameAudioID::ui_panel_common_open);
    if (isOwned) {
        const auto data = std::make_shared<UISoliderInfoPopData>();
        data->sameSolider = kind;
        WndMgr::Show<UISoliderInfoPop>(data);
    } else if (GameData::I().LevelData().CurrGameLevel() < kind->cfg->RndStage()) {
        UITools::PopText(LocalizationMgr::Format(kind->cfg->LockDesc(), kind->cfg->RndStage()));
    } else {
        UITools::PopText(LocalizationMgr::Get(kind->cfg->UnlockDesc()));
    }
}

// Sets every part for both cases, because the card may have shown another kind before. For
// example, an owned kind clears the material that a missing kind had put on the picture.
void ShowHero(const View& card, const SoldierKind& kind, bool isOwned) {
    const View picture = card["Image"];
    const std::vector<Ref<Asset>>& materials = picture.Get<AssetComponent>()->ResList;
    picture.SetSprite(ArmyCard::kAtlas, kind->icon);
    // An asset list without entries is allowed: a missing kind then gets no special material.
    picture.Get<Graphic>()->SetMaterial(isOwned || materials.empty() ? nullptr : materials.front().As<Material>());
    card["Quality"].SetColor(isOwned ? UITools::GetQualityColor(kind->quality) : kMissingFrame);
    card["Mat"].SetColor(isOwned ? Color::White() : kMissingPaper);
    card["Overlay"].SetColor(isOwned ? UITools::GameColor::Normal : UITools::GameColor::Grey);
    card["Level/Text"].SetText(LocalizationMgr::Get(kind->name));
    card["Level/Text"].SetColor(isOwned ? kInk : kSoftInk);
    // `OnClick` adds handlers, so old ones are cleared first. Otherwise a refilled card could
    // still open its previous kind.
    card.Get<Qelt::PointerListener>()->onClick().Clear();
    card.OnClick([kind, isOwned] { OnClickHero(kind, isOwned); });
}

void FillHeader(Ref<SceneObject> header, int section) {
    const bool isOwned = section == kOwnedSection;
    const View title = View(header)["Text"];
    title.SetText(isOwned ? "Cards Have Collected" : "Cards To Be Collected");
    title.SetColor(isOwned ? kInk : kSoftInk);
}

}  // namespace

void UIHero::OnLoad() {
    At(kHeroList).Get<SectionList>()->Init(&FillHeader, Bind(this, &UIHero::FillRow));
    At("Root/Soldier/Tab/Tab").OnClick(&ShowNotOpenYet);
    mainBottom = UIMainBottom::Creat(GetChild("Root"));
    mainBottom->Show(UIMainBottom::kHeroes, "UIHero");
    UIMainBottom::SetClickCallBack(Bind(this, &UIHero::Hide));
}

void UIHero::OnShown() {
    UIBase::OnShown();
    // `FillRow` reads `kinds_`, so it must be up to date before `ShowList` runs.
    kinds_ = GameData::I().HeroData().SortSolidersByFour();
    At("Root/Soldier/Tab/TabHighLight/Text").SetText(Format("{0}/{1}", kinds_.hasCount, kinds_.allCount));
    At(kHeroList).Get<SectionList>()->ShowList(
        {static_cast<int>(kinds_.hasSoliders.size()), static_cast<int>(kinds_.noneSoliders.size())});
    TopBar().SetClickShopCallBack(Bind(this, &UIHero::OpenShop));
}

// The currency bar outlives this screen's turn, so it must not keep a callback to the hidden
// screen.
void UIHero::OnHidden() { TopBar().ClearClickShopCallBack(); }

void UIHero::FillRow(Ref<SceneObject> row, int section, int rowNumber) {
    const bool isOwned = section == kOwnedSection;
    // Row numbers start at 1, so row 1 reads index 0. A number outside the section makes `at`
    // throw.
    const Catalogue::KindsByFour::Row& kinds = (isOwned ? kinds_.hasSoliders : kinds_.noneSoliders).at(rowNumber - 1);
    for (int place = 0; place < std::min<int>(row->ChildCount(), kinds.size()); ++place) {
        const View card(row->Child(place));
        // A null kind marks an empty place, whose card is hidden.
        card.Show(kinds[place] != nullptr);
        if (kinds[place]) ShowHero(card, kinds[place], isOwned);
    }
}

// Goes through the tab bar so that this page is hidden as well. The bar was shown as `UIHero`, so
// a request for `UIShop` passes its same-page test.
void UIHero::OpenShop() { mainBottom->CloseOtherWin("UIShop"); }

}  // namespace UI
