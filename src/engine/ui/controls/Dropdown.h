#pragma once

#include <string>
#include <vector>

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"

/// A control to select one of several texts. A click opens the list of all texts, in front of most panels. A choice or
/// a click outside the list closes the list.
class Dropdown : public Selectable, public ClickHandler {
public:
    static void Describe(Fields& fields);

    /// May be null.
    Ref<Text> caption;
    Ref<UiRect> list;
    /// The template of the list's items, below `list` in the object tree. The template's object or an object below it
    /// must have a `Text`. For each option, a copy is added to the template's parent. This parent should have a layout.
    Ref<Toggle> itemTemplate;
    StoredEvent<int> onValueChanged;

    const std::vector<std::string>& Options() const { return options_; }
    /// Closes the list. Clamps the value to the new options without an event.
    void SetOptions(std::vector<std::string> options);
    /// The index of the selected option; 0 if there are no options.
    int Value() const { return value_; }
    void SetValue(int index);
    void SetValueSilently(int index);

    bool IsOpen() const { return static_cast<bool>(backdrop_); }
    void Open();
    void Close();

    void WhenClicked(const PointerEvent& event) override;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void AddItem(int index);
    void AddBackdrop(SceneObject& canvasObject);

    std::vector<std::string> options_;
    int value_ = 0;

    /// The items of the open list, which are copies of `itemTemplate`. `Describe` includes this field, so that a copy
    /// of an open dropdown refers to its own items and can remove them.
    std::vector<Ref<SceneObject>> items_;
    /// Receives the clicks outside the open list.
    Ref<SceneObject> backdrop_;
};
