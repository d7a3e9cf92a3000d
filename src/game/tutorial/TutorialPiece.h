#pragma once

#include <string>

#include "core/resources/ResourceMgr.h"
#include "engine/scene/SceneObject.h"

namespace UI {

/// An object of the tutorial that is moved from screen to screen. Loaded when it is first shown, and again if it was
/// destroyed with a screen.
class TutorialPiece {
public:
    explicit TutorialPiece(const std::string& name)
        : path_("Assets/vt6/Vt6Demo/ResourceRoot/UI/Prefab/Tutorial/" + name + ".prefab") {}

    /// Shows the object as the last child of `parent`, with a scale of 1.
    Ref<SceneObject> ShowBelow(Ref<SceneObject> parent, Vector3 localPosition) {
        if (!object_) object_ = Qelt::ResourceMgr::LoadResource<SceneObject>(path_);
        object_->SetParent(parent);
        object_->SetAsLastSibling();
        object_->SetLocalPosition(localPosition);
        object_->SetLocalScale(Vector3::One());
        object_->SetActive(true);
        return object_;
    }

    void Hide() {
        if (object_) object_->SetActive(false);
    }

private:
    std::string path_;
    Ref<SceneObject> object_;
};

}  // namespace UI
