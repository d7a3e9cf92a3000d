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

}  // namespace UI
