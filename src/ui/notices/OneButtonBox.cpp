/*
 * Connects both buttons to the derived box's handlers. `OnHidden` drops the data, so an override
 * that still needs `InitData` must fetch it before calling the base.
 */
#include "ui/notices/OneButtonBox.h"

namespace UI {

void OneButtonBox::OnLoad() {
    AddAnswer("Root/Close", Bind(this, &OneButtonBox::OnClickCloseBtn));
    AddAnswer("Root/Button", Bind(this, &OneButtonBox::OnClickButtonBtn));
}

void OneButtonBox::OnHidden() {
    AnimatedPanel::OnHidden();
    InitData = nullptr;
}

void OneButtonBox::SetTopTitle(std::string title) {
    for (const char* part : {"Root/Title", "Root/Monkey", "Root/Paws"}) ShowChild(part, !title.empty());
    SetTextAt("Root/Title/Text", std::move(title));
}

}  // namespace UI
