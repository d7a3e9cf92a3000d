#pragma once

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"

namespace Qelt::UI {

class QeltTabGroup;

/// A toggle that shows its pages while it is on. All that it switches changes one frame after the toggle did.
class QeltTab final : public Toggle {
public:
    using PointerTabFunc = Callback<Ref<QeltTab>, const PointerEvent&>;

    static void Describe(Fields& fields);

    std::vector<Ref<SceneObject>> TabPage;
    /// The object's name, unless one is given.
    std::string TabTag;
    /// Empty while the toggle's group is a plain one.
    Ref<QeltTabGroup> Group;
    Ref<Image> BackGround;
    /// Further objects that are on while the tab is on.
    std::vector<Ref<SceneObject>> Activate;
    /// Objects that are off while the tab is on.
    std::vector<Ref<SceneObject>> DeActivate;

    void AddTabClickEvent(PointerTabFunc listener) { onTabClick_.Add(std::move(listener)); }
    void RemoveTabClickEvent(const PointerTabFunc& listener) { onTabClick_.Remove(listener); }

    /// Also hides the tinted graphic, which is the tab's look while it is off.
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
