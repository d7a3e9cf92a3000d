#pragma once

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"

namespace Qelt::UI {

class QeltTabGroup;

/// A toggle that shows its pages while it is on. The pages and the other objects change one frame after the toggle.
class QeltTab final : public Toggle {
public:
    using PointerTabFunc = Callback<Ref<QeltTab>, const PointerEvent&>;

    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> TabPage;
    /// If empty, the name of the object is used.
    std::string TabTag;
    /// Null if the toggle's group is not a `QeltTabGroup`.
    Ref<QeltTabGroup> Group;
    Ref<Image> BackGround;
    /// Objects that are active while the tab is on.
    std::vector<Ref<SceneObject>> Activate;
    /// Objects that are inactive while the tab is on.
    std::vector<Ref<SceneObject>> DeActivate;

    void AddTabClickEvent(PointerTabFunc listener) { onTabClick_.Add(std::move(listener)); }
    void RemoveTabClickEvent(const PointerTabFunc& listener) { onTabClick_.Remove(listener); }

    /// Updates the pages and the other objects. Hides the `tinted` graphic while the tab is on.
    void OnValueChanged(bool isOn);
    void SetSubChild(bool active);
    void Set(Ref<SceneObject> object, bool state);

    void WhenClicked(const PointerEvent& event) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    CallbackList<Ref<QeltTab>, const PointerEvent&> onTabClick_;
};

}  // namespace Qelt::UI
