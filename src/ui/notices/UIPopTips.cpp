#include "ui/notices/UIPopTips.h"

#include "ui/panels/UnscaledDelay.h"
#include "ui/widgets/text/QeltText.h"

namespace UI {
namespace {

constexpr char kCommonTips[] = "暂未开放";
constexpr float kSecondsShown = 1;

}  // namespace

void UIPopTips::OnShown() {
    UIBase::OnShown();
    // This panel is preloaded. With its automatic order, the panel would be behind panels that are loaded later.
    SetCanvasOrder(static_cast<int>(ESortingOrder::SkillTips));
    const auto data = DataAs<UIPopTipsData>();
    GetComponent<Qelt::UI::QeltText>("Root/BG/Text")->SetText(data ? data->content : kCommonTips);
    CallAfterUnscaled(kSecondsShown, Bind(this, &UIPopTips::Hide));
}

}  // namespace UI
