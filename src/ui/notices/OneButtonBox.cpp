#include "ui/notices/OneButtonBox.h"

#include "engine/animation/StateAnimator.h"
#include "ui/tools/UITools.h"
#include "ui/widgets/text/QeltText.h"

namespace UI {

void OneButtonBox::OnLoad() {
    AddAnswer("Root/Close", &OneButtonBox::OnClickCloseBtn);
    AddAnswer("Root/Button", &OneButtonBox::OnClickButtonBtn);
}

void OneButtonBox::AddAnswer(std::string_view path, void (OneButtonBox::*answer)()) {
    if (!GetChild(path)) return;
    AddClick(path, [box = Ref(this), answer] {
        if (box && box->Showed() && !box->closing_) std::invoke(answer, *box);
    });
}

void OneButtonBox::OnHidden() {
    if (const auto timer = std::exchange(closing_, nullptr)) timer->Destroy();
    InitData = nullptr;
}

void OneButtonBox::SetTextAt(std::string_view path, std::string text) {
    if (const auto label = GetComponent<Qelt::UI::QeltText>(path)) label->SetText(std::move(text));
}

void OneButtonBox::PlayClose(Callback<> beforeHiding) {
    if (const auto animator = GetComponent<StateAnimator>("Root")) animator->Play(UITools::animName[UITools::Close]);
    closing_ = Qelt::NTimer::CountDown(UITools::animTine[UITools::Close], [box = Ref(this), beforeHiding] {
        Guard(beforeHiding);
        if (box && box->closing_) box->Hide();
    });
}

}  // namespace UI
