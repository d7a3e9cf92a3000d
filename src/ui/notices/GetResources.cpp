/*
 * Animates coin labels that are copied from a hidden template and reused. `UpdateData` converts
 * the world position to a start and an end point, takes a label from `ActivateLabel`, and starts a
 * fade and a move of equal length. When the move completes, `ReleaseLabel` hides the label and
 * returns it to the pool.
 */
#include "ui/notices/GetResources.h"

#include "base/Format.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Templates.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "ui/tools/UITools.h"
#include "ui/widgets/text/QeltText.h"

namespace UI {
namespace {

constexpr float kFloatSeconds = 1;

/// An easing curve for the label's fade. The label stays nearly opaque during the first half of the animation.
float LateFade(float time) { return time * time * time; }

}  // namespace

void GetResources::OnLoad() {
    model_ = GetChild("Root");
    space_ = GetComponent<UiRect>("Pool");
    model_->SetActive(false);
    const auto data = DataAs<UIGetResourceInitData>();
    UpdateData(data ? data->pot_World : Vector3(), data ? data->coin_Num : 0);
}

void GetResources::UpdateData(Vector3 pos, float amount) {
    // `OnLoad` sets `space_`, so it is null until then.
    if (!space_) return;
    const auto [start, end] = UITools::WordToScenePoint(*space_, pos);
    const Ref<UiRect> label = ActivateLabel();
    label->SetAnchoredPosition(start);
    label->Owner().Find("CoinNum")->GetComponent<Qelt::UI::QeltText>()->SetText(Format("+{0}", amount));

    const Ref<CanvasGroup> group = label->Owner().GetComponent<CanvasGroup>();
    // A reused label is still transparent from its last fade.
    group->SetAlpha(1);
    // Halfway, `LateFade` gives 0.125, so the alpha is still 0.875.
    Tween::Fade(group, 0, kFloatSeconds).SetEase(LateFade);
    // The panel may be gone when the move ends, hence the check.
    Tween::MoveAnchored(label, end, kFloatSeconds).WhenCompleted([panel = Ref(this), label] {
        if (panel) panel->ReleaseLabel(label);
    });
}

Ref<UiRect> GetResources::ActivateLabel() {
    Ref<UiRect> label = idleLabels_.Get();
    if (!label) label = Templates::Copy(*model_, space_->Owner())->GetComponent<UiRect>();
    label->Owner().SetAsLastSibling();
    label->Owner().SetActive(true);
    return label;
}

void GetResources::ReleaseLabel(Ref<UiRect> label) {
    label->Owner().SetActive(false);
    idleLabels_.Release(label);
}

}  // namespace UI
