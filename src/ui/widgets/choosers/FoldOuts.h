#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

/// A click on the button of its object shows or hides `ListView`. At first, `ListView` must be hidden.
class BtnDropDown final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> ListView;

    void OnBtnDropDownClicked();
    void ListShowControl(bool showOrHide) { ListView->SetActive(showOrHide); }

private:
    void FirstFrame() override;

    bool isHidden_ = true;
};

/// A group of sections of which at most one is open. The three vectors have one element for each section; surplus
/// elements are ignored.
class DropDownList final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> btnDropDowns;
    std::vector<Ref<SceneObject>> listViews;
    std::vector<Ref<SceneObject>> btnHideUps;
    int defaultListViewIndex = 0;

private:
    void FirstFrame() override;
    int SectionCount() const;
    /// Opens the section and closes all others.
    void ShowListView(int index);
    void HideListView() { ShowListView(-1); }
};

namespace Qelt::UI {

/// Shows one list of objects while a toggle is on, and another while it is off. Connect `RefreshControlChilds` to the
/// toggle's `onValueChanged`.
class QeltToggleExpand final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<UiRect>> ControlChildsOn;
    std::vector<Ref<UiRect>> ControlChildsOff;

    void RefreshControlChilds(bool isOn);
};

}  // namespace Qelt::UI
