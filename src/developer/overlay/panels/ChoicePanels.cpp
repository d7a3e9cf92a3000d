/*
 * Connects dropdowns to settings. In its first frame, a panel fills its dropdown and marks the
 * initial option; later, `OnSelected` reads the index of the selected option and applies or stores
 * it. No panel translates the index, so the order of the options has to match the values that the
 * setting expects.
 */
#include "developer/overlay/panels/ChoicePanels.h"

#include "core/entrance/Entrance.h"
#include "core/quality/GameQuality.h"
#include "developer/flags/SceneSun.h"
#include "developer/overlay/widgets/UIEventSyncExtensions.h"
#include "engine/loop/Time.h"
#include "engine/storage/Settings.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UIDebugQuality);
REGISTER_TYPE(UIDebugShadow);
REGISTER_TYPE(UIDebugGameSpeed);
REGISTER_TYPE(UIDebugEnvType);

void ChoicePanel::Describe(Fields& fields) { fields.Operation("OnSelected", &ChoicePanel::OnSelected); }

void ChoicePanel::FillDropdown(std::vector<std::string> options, int chosen) {
    dropdown = Owner().GetComponentBelow<Dropdown>(Among::Active);
    dropdown->SetOptions(std::move(options));
    UIEventSyncExtensions::Set(*dropdown, chosen);
}

void ChoicePanel::FillDropdown(const EnumTable& members, int chosen) {
    std::vector<std::string> names;
    for (const EnumTable::Member& member : members.Members()) names.emplace_back(member.name);
    FillDropdown(std::move(names), chosen);
}

void UIDebugQuality::FirstFrame() { FillDropdown(DescribeEnum(RenderQuality{}), GameQuality::Quality()); }

void UIDebugQuality::OnSelected() { GameQuality::SetQuality(dropdown->Value()); }

void UIDebugShadow::FirstFrame() {
    const Ref<Light> sun = SceneSun();
    // Without a sun, the dropdown shows `None`, and `OnSelected` changes nothing.
    FillDropdown(DescribeEnum(LightShadows{}), static_cast<int>(sun ? sun->Shadows() : LightShadows::None));
}

void UIDebugShadow::OnSelected() {
    if (const Ref<Light> sun = SceneSun()) sun->SetShadows(static_cast<LightShadows>(dropdown->Value()));
}

// The index can serve as the speed because the options are "0" to "4" in order: index 2 is the
// option "2".
void UIDebugGameSpeed::OnSelected() { Time::SetScale(static_cast<float>(dropdown->Value())); }

void UIDebugEnvType::OnSelected() { Settings::SetInt(Entrance::EnvironmentPrefKey, dropdown->Value()); }

}  // namespace Qelt::TechArtTool
