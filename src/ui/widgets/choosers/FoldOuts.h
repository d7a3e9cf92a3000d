#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

/// Lets the button on its object show and hide a list, which must begin hidden.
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

/// Sections of which at most one is open. Each has the entries of its index in the three lists; an incomplete one is
/// ignored.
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
    /// Closes all others.
    void ShowListView(int index);
    void HideListView() { ShowListView(-1); }
};

namespace Qelt::UI {

/// Switches two lists of objects; bind `RefreshControlChilds` to a toggle.
class QeltToggleExpand final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<UiRect>> ControlChildsOn;
    std::vector<Ref<UiRect>> ControlChildsOff;

    void RefreshControlChilds(bool isOn);
};

}  // namespace Qelt::UI
