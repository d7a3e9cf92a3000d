#pragma once

#include <memory>
#include <string>

#include "engine/object/Callback.h"
#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

class UIBase;

/// The data that a caller passes when it opens a panel. Panels with further data derive their own type.
struct UIData {
    virtual ~UIData() = default;

    /// Used only by `UIBase::Create`.
    std::string name;
    /// If set, the panel uses this object instead of loading its template. The object keeps its parent, and the panel
    /// does not destroy the object.
    Ref<SceneObject> gameObject;
    Callback<UIBase&> onShown;
};

using UIDataPtr = std::shared_ptr<UIData>;

}  // namespace UI
