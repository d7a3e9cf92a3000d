#pragma once

#include <memory>
#include <string>

#include "engine/object/Callback.h"
#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

class UIBase;

/// What a panel is opened with. Panels derive their own data from it.
struct UIData {
    virtual ~UIData() = default;

    /// Only for `UIBase::Create`; the manager is told the name itself.
    std::string name;
    /// The panel adopts this object, where it stands, instead of loading its template.
    Ref<SceneObject> gameObject;
    Callback<UIBase&> onShown;
};

using UIDataPtr = std::shared_ptr<UIData>;

}  // namespace UI
