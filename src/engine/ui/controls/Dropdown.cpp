/*
 * Shows the options as copies of a template item, and keeps `value_` within the options. `Open`
 * builds the items and then a backdrop over the whole canvas, whose existence marks the list as
 * open. A choice or a click on the backdrop leads to `Close`, which removes both again.
 */
#include "engine/ui/controls/Dropdown.h"

#include "engine/scene/Templates.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"

REGISTER_TYPE(Dropdown);

namespace {

// The backdrop gets one less, so it covers canvases with lower orders but stays behind the list.
constexpr int kListOrder = 30000;

void BringToFront(SceneObject& object, int sortingOrder) {
    const Ref<Canvas> canvas = object.GetOrAddComponent<Canvas>();
    canvas->sortingOrder = sortingOrder;
    canvas->SetOverrideSorting(true);
}

/// Hides the object immediately, because `Destroy` removes objects only at the end of the frame.
void Dismiss(const Ref<SceneObject>& object) {
    if (object) object->SetActive(false);
    Destroy(object);
}

}  // namespace

void Dropdown::Describe(Fields& fields) {
    Selectable::Describe(fields);
    fields.Field("caption", &Dropdown::caption);
    fields.Field("list", &Dropdown::list);
    fields.Field("itemTemplate", &Dropdown::itemTemplate);
    fields.Field("options", &Dropdown::options_);
    fields.Field("value", &Dropdown::value_);
    fields.Field("onValueChanged", &Dropdown::onValueChanged);
    fields.Field("items", &Dropdown::items_);
}

void Dropdown::SetOptions(std::vector<std::string> options) {
    // The open items refer to the old options by index, so they have to go first.
    Close();
    options_ = std::move(options);
    SetValueSilently(value_);
}

void Dropdown::SetValue(int index) {
    const int before = value_;
    SetValueSilently(index);
    // Compares the clamped values. With three options and the value 2, `SetValue(9)` leaves 2 and
    // sends no event.
    if (value_ != before) onValueChanged.Invoke(value_);
}

void Dropdown::SetValueSilently(int index) {
    value_ = options_.empty() ? 0 : Maths::Clamp(index, 0, static_cast<int>(options_.size()) - 1);
    if (caption) caption->SetText(options_.empty() ? "" : options_[value_]);
}

void Dropdown::Open() {
    const Ref<Canvas> canvas = Canvas::Around(Owner());
    if (IsOpen() || !IsUsable() || !canvas) return;
    // Only the copies are to be seen. `AddItem` activates each of them.
    itemTemplate->Owner().SetActive(false);
    for (int index = 0; index < std::ssize(options_); ++index) AddItem(index);
    BringToFront(list->Owner(), kListOrder);
    list->Owner().SetActive(true);
    AddBackdrop(canvas->Owner());
}

void Dropdown::Close() {
    // The fields are emptied before the objects are dismissed, so a nested call of `Close` finds
    // nothing left to remove.
    Dismiss(std::exchange(backdrop_, nullptr));
    for (const Ref<SceneObject>& item : std::exchange(items_, {})) Dismiss(item);
    if (list) list->Owner().SetActive(false);
}

void Dropdown::WhenClicked(const PointerEvent&) { Open(); }

void Dropdown::WhenEnabled() {
    Selectable::WhenEnabled();
    // Removes the items that a copy of an open dropdown has brought along.
    Close();
    SetValueSilently(value_);
}

void Dropdown::WhenDisabled() {
    Close();
    Selectable::WhenDisabled();
}

void Dropdown::AddItem(int index) {
    const Ref<SceneObject> item = Templates::Copy(itemTemplate->Owner(), itemTemplate->Owner().Parent());
    items_.push_back(item);
    item->SetName(options_[index]);
    item->GetComponentBelow<Text>(Among::All)->SetText(options_[index]);
    const Ref<Toggle> toggle = item->GetComponent<Toggle>();
    toggle->SetOnSilently(index == value_);
    // The new state is ignored, so a click on the item already selected also closes the list.
    // `Close` comes first, so that listeners of `onValueChanged` find the list closed.
    toggle->onValueChanged.Add([dropdown = Ref(this), index](bool) {
        dropdown->Close();
        dropdown->SetValue(index);
    });
    item->SetActive(true);
}

void Dropdown::AddBackdrop(SceneObject& canvasObject) {
    backdrop_ = SceneObject::Create("DropdownBackdrop", canvasObject);
    // Adding the canvas also adds the `UiRect` that the next line needs.
    BringToFront(*backdrop_, kListOrder - 1);
    backdrop_->GetComponent<UiRect>()->StretchOverParent();
    backdrop_->AddComponent<Image>()->SetColor(Color::Clear());
    backdrop_->AddComponent<Button>()->onClick.Add(Bind(this, &Dropdown::Close));
}
