#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "ui/panels/UIBase.h"

namespace UI {

struct UITutorDialogueData : UIData {
    enum Figure { SPINE_ID_NONE, SPINE_ID_HERO, SPINE_ID_ORC };

    /// The translated text, not its key.
    std::string dialogue;
    /// Called at a tap anywhere on the screen while the text is visible.
    Callback<> action;
    Figure spineId = SPINE_ID_HERO;
};

/// A panel of the tutorial. A figure slides in from the side, and then its text is shown.
///
///     UITutorialDialogue::ShowLines(
///         {{"dialog_tutorail_004", UITutorDialogueData::SPINE_ID_ORC}, {"dialog_tutorail_005"}},
///         [] { TutorialMgr::I().FinishStep(TutorStep::STEP_FIGHT_DIALOGUE); });
class UITutorialDialogue final : public UIBase {
public:
    using Figure = UITutorDialogueData::Figure;

    struct Line {
        std::string textKey;
        Figure figure = Figure::SPINE_ID_HERO;
    };

    static constexpr float animLength = 0.5f;

    /// Shows the texts one after another; each tap shows the next. After the last text, a tap closes the panel and then
    /// calls `afterwards`.
    static void ShowLines(std::vector<Line> lines, Callback<> afterwards);
    /// Opens the panel with this text, or shows the text in the open panel.
    static void Show(std::shared_ptr<UITutorDialogueData> data);
    static void Close();

    UITutorialDialogue() : UIBase(EPopPanelType::PopupNoMask) {}

    ESortingOrder SortingOrder() const override { return ESortingOrder::MaxOrder; }

private:
    std::string assetPath() const override { return "Tutorial/TutorDialogue"; }
    void OnLoad() override;
    void OnShown() override;

    void SetSpineScale();
    void Reset();
    void SetData(const UITutorDialogueData& data);
    Ref<UiRect> RectOf(Figure figure) const;
    Vector2 BesideScreen(Figure figure) const;
    void ShowSpeaker();
    void OnArrived();
    void OnTapped();

    Figure curSpine_ = Figure::SPINE_ID_NONE;
    Callback<> action_;
    Tween move_;
};

}  // namespace UI
