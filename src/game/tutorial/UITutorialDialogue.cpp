/*
 * Plays a tutorial conversation line by line. `ShowLines` sends the first line to the panel and
 * leaves the rest to that line's action, so each tap leads to the next call until the list is
 * empty. In the panel, `SetData` changes only the text or also the speaker: the old figure slides
 * out, `ShowSpeaker` slides the new one in, and `OnArrived` reveals the card. One tween, `move_`,
 * serves both slides.
 */
#include "game/tutorial/UITutorialDialogue.h"

#include "core/localization/LocalizationMgr.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/graphics/Text.h"
#include "ui/panels/WndMgr.h"

namespace UI {
namespace {

using Figure = UITutorialDialogue::Figure;

/// The positions of a figure: outside the screen, and while the figure speaks.
struct Entrance {
    const char* child;
    Vector2 out;
    Vector2 in;
};

Entrance EntranceOf(Figure figure) {
    if (figure == Figure::SPINE_ID_ORC) return {"spine_2", {2000, 87}, {120, 87}};
    // Also used for `SPINE_ID_NONE`, so a line without a figure gets its tail on the left.
    return {"spine_1", {-2000, 87}, {-50, 87}};
}

constexpr Figure kFigures[] = {Figure::SPINE_ID_HERO, Figure::SPINE_ID_ORC};
constexpr float kScale = 0.8f;
constexpr Vector2 kDesignSize{750, 1334};
/// A figure extends at most this far from its position towards the middle of the screen.
constexpr float kFigureReach = 400;

}  // namespace

void UITutorialDialogue::ShowLines(std::vector<Line> lines, Callback<> afterwards) {
    if (lines.empty()) {
        // Closes first, so that a panel opened by `afterwards` stays open.
        Close();
        return afterwards();
    }
    const auto data = std::make_shared<UITutorDialogueData>();
    data->dialogue = Qelt::Localization::LocalizationMgr::Get(lines.front().textKey);
    data->spineId = lines.front().figure;
    lines.erase(lines.begin());
    // The action owns a copy of the remaining lines. With lines A and B, A's action holds only B,
    // and B's action holds an empty list, which closes the panel.
    data->action = [lines, afterwards] { ShowLines(lines, afterwards); };
    Show(data);
}

void UITutorialDialogue::Show(std::shared_ptr<UITutorDialogueData> data) {
    const Ref<UITutorialDialogue> panel = WndMgr::Show<UITutorialDialogue>(data);
    // `WndMgr::Show` does not pass the data to a panel that is already open or loading. A loading panel reads
    // `InitData` when it has loaded.
    panel->InitData = data;
    if (panel->IsLoaded()) panel->SetData(*data);
}

void UITutorialDialogue::Close() {
    const Ref<UITutorialDialogue> panel = WndMgr::Get<UITutorialDialogue>();
    if (!panel) return;
    if (panel->IsLoaded()) panel->Reset();
    WndMgr::Hide<UITutorialDialogue>();
}

void UITutorialDialogue::OnLoad() {
    for (const char* part : {"BG", "Dialogue"}) AddClick(part, Bind(this, &UITutorialDialogue::OnTapped));
}

void UITutorialDialogue::OnShown() {
    UIBase::OnShown();
    SetSpineScale();
    // Must come before `SetData`, because it clears the speaker and the action that `SetData`
    // stores.
    Reset();
    if (const auto data = DataAs<UITutorDialogueData>()) SetData(*data);
}

Ref<UiRect> UITutorialDialogue::RectOf(Figure figure) const { return GetComponent<UiRect>(EntranceOf(figure).child); }

Vector2 UITutorialDialogue::BesideScreen(Figure figure) const {
    const Vector2 out = EntranceOf(figure).out;
    // Moves the waiting place further out on wide panels. At a width of 750, 375 + 400 is less
    // than 2000, so 2000 counts; above a width of 3200, the sum counts.
    return {std::copysign(std::max(std::abs(out.x), rectTransform()->Size().x / 2 + kFigureReach), out.x), out.y};
}

void UITutorialDialogue::SetSpineScale() {
    // On a taller screen the figures keep their size, because the dialogue card in front of them keeps its height.
    const Vector2 panel = Scale(rectTransform()->Size(), {1 / kDesignSize.x, 1 / kDesignSize.y});
    // The smaller ratio decides: a panel of 600 x 1334 gives 0.8 and 1, and so a scale of 0.8 *
    // 0.8 = 0.64.
    const float size = kScale * std::min(panel.x, panel.y);
    for (const Figure figure : kFigures) RectOf(figure)->Owner().SetLocalScale({size, size, 1});
}

void UITutorialDialogue::Reset() {
    move_.Kill();
    curSpine_ = Figure::SPINE_ID_NONE;
    action_ = nullptr;
    ShowChild("Dialogue", false);
    for (const Figure figure : kFigures) {
        RectOf(figure)->Owner().SetActive(false);
        RectOf(figure)->SetAnchoredPosition(BesideScreen(figure));
    }
}

void UITutorialDialogue::SetData(const UITutorDialogueData& data) {
    GetComponent<Text>("Dialogue/Text")->SetText(data.dialogue);
    action_ = data.action;
    const Figure leaving = std::exchange(curSpine_, data.spineId);
    if (curSpine_ == Figure::SPINE_ID_NONE) return OnArrived();
    // The same speaker goes on: only the text changes, and a slide that is still running continues
    // to its end.
    if (leaving == curSpine_) return;

    move_.Kill();
    ShowChild("Dialogue", false);
    if (leaving == Figure::SPINE_ID_NONE) return ShowSpeaker();
    // The figure leaves slowly at first: after half the time it has covered a quarter of the way.
    move_ = Tween::MoveAnchored(RectOf(leaving), BesideScreen(leaving), animLength)
                .SetEase([](float share) { return share * share; })
                .WhenCompleted(Bind(this, &UITutorialDialogue::ShowSpeaker));
}

void UITutorialDialogue::ShowSpeaker() {
    for (const Figure figure : kFigures) RectOf(figure)->Owner().SetActive(figure == curSpine_);
    const Ref<UiRect> figure = RectOf(curSpine_);
    figure->SetAnchoredPosition(BesideScreen(curSpine_));
    move_ = Tween::MoveAnchored(figure, EntranceOf(curSpine_).in, animLength)
                .WhenCompleted(Bind(this, &UITutorialDialogue::OnArrived));
}

void UITutorialDialogue::OnArrived() {
    UiRect& tail = *GetComponent<UiRect>("Dialogue/Tail");
    const Vector2 place = tail.AnchoredPosition();
    // Only the sign changes: a tail at 180 stays there for an `in.x` of 120 and goes to -180 for
    // -50.
    tail.SetAnchoredPosition({std::copysign(place.x, EntranceOf(curSpine_).in.x), place.y});
    ShowChild("Dialogue", true);
}

void UITutorialDialogue::OnTapped() {
    // Ignores taps during a slide. `Reset` hides the card too, so its empty `action_` is not
    // called.
    if (GetChild("Dialogue")->IsActiveItself()) action_();
}

}  // namespace UI
