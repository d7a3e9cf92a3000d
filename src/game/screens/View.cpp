/*
 * Finds template objects by path and changes their text, colour, sprite, animator state or click
 * handlers. The setters look up the component inside `Guard`, so a failed lookup ends that one
 * update and the caller can continue with its next one.
 */
#include "game/screens/View.h"

#include "engine/animation/StateAnimator.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/input/EventTriggerListenerWithoutDrag.h"
#include "ui/panels/UIBase.h"
#include "ui/root/UIMgr.h"
#include "ui/widgets/UICmpTools.h"

namespace UI {

View View::operator[](std::string_view path) const { return Qelt::UIMgr::GetChildByPath(object_, path, true); }

void View::SetText(std::string text) const {
    Guard([&] { Get<Text>()->SetText(std::move(text)); });
}

void View::SetColor(Color color) const {
    Guard([&] { Get<Graphic>()->SetColor(color); });
}

void View::SetSprite(const std::string& atlas, const std::string& sprite) const {
    Guard([&] { UICmpTools::SetImage(*Get<Image>(), atlas, sprite, /*asyncMode=*/false); });
}

void View::Play(const std::string& state) const {
    Guard([&] {
        StateAnimator& animator = *Get<StateAnimator>();
        animator.Play(state);
        animator.ApplyNow();
    });
}

// Adds a handler and does not replace earlier ones on the list listener. An empty view must not
// reach `Get`, which dereferences the object, so it goes to `AddListener` instead.
void View::OnClick(Callback<> handler) const {
    const Qelt::UIEvent::Listener listener = [handler](Ref<SceneObject>, const PointerEvent&) { handler(); };
    const auto inList = object_ ? Get<Qelt::EventTriggerListenerWithoutDrag>() : nullptr;
    if (inList)
        inList->onClick().Add(listener);
    else
        UIBase::AddListener(Qelt::EventTriggerType::Click, object_, listener);
}

}  // namespace UI
