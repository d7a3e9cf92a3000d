#pragma once

#include <string>
#include <vector>

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"

/// Shows one of several texts; a click opens the list of all of them in front of every panel, and a choice or a click
/// anywhere else closes it again.
class Dropdown : public Selectable, public ClickHandler {
public:
    static void Describe(Fields& fields);

    /// May be empty.
    Ref<Text> caption;
    /// Active only while open.
    Ref<UiRect> list;
    /// Inside the list, with a text at or below it. Each option gets a copy beside it, so its parent should have a
    /// layout.
    Ref<Toggle> itemTemplate;
    StoredEvent<int> onValueChanged;

    const std::vector<std::string>& Options() const { return options_; }
    /// Closes the list, and moves the value into the new range without an event.
    void SetOptions(std::vector<std::string> options);
    /// The index of the chosen option; 0 without options.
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

    /// Stored, because the copy of an open one has copies of them, which it takes away.
    std::vector<Ref<SceneObject>> items_;
    /// Catches the clicks beside the open list.
    Ref<SceneObject> backdrop_;
};
