/*
 * While the input field has the focus, sets the panel's height in the world anew in each frame
 * from the share of the screen that the keyboard covers. When editing ends, the field's event
 * clears the panel's offsets, which makes it fill its parent again.
 */
#include "ui/widgets/text/ChatViewAdaptMobileKeyBoard.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/platform/Screen.h"
#include "engine/ui/controls/InputField.h"

namespace Qelt::UI {

REGISTER_TYPE(ChatViewAdaptMobileKeyBoard);

void ChatViewAdaptMobileKeyBoard::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("_inputField", &ChatViewAdaptMobileKeyBoard::inputField_);
    fields.Field("RESOULUTION_HEIGHT", &ChatViewAdaptMobileKeyBoard::RESOULUTION_HEIGHT);
}

Ref<ChatViewAdaptMobileKeyBoard> ChatViewAdaptMobileKeyBoard::Create(SceneObject& panel, Ref<InputField> inputField) {
    const auto adapter = panel.AddComponent<ChatViewAdaptMobileKeyBoard>();
    adapter->inputField_ = inputField;
    return adapter;
}

int ChatViewAdaptMobileKeyBoard::AndroidGetKeyboardHeight() { return Screen::Height() - Screen::VisibleHeight(); }

void ChatViewAdaptMobileKeyBoard::FirstFrame() {
    // Needs the field here, although `Create` sets it only after `AddComponent` has returned.
    inputField_->onEndEdit.Add(Bind(this, &ChatViewAdaptMobileKeyBoard::FillParent));
}

void ChatViewAdaptMobileKeyBoard::EachFrame() {
    if (!inputField_ || !inputField_->IsFocused() || Screen::Height() == 0) return;
    Vector3 position = Owner().Position();
    // The product is a float, so the division keeps fractions: 1280 * 600 / 1920 = 400. The value
    // is absolute, so repeated frames do not add up.
    position.y = RESOULUTION_HEIGHT * AndroidGetKeyboardHeight() / Screen::Height();
    Log::Info(Format("安卓平台检测到InputField.isFocused为真，获取键盘高度：{0}, Screen.height：{1}", position.y,
                     Screen::Height()));
    Owner().SetPosition(position);
}

void ChatViewAdaptMobileKeyBoard::FillParent(const std::string&) { GetRect().SetOffsets({}, {}); }

}  // namespace Qelt::UI
