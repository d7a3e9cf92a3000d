#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

/// A flat picture in a model. Ignores the model's rotation and is mirrored instead when the model turns to the other
/// side. Has no header, because it is only added by prefab files.
class FlatBody final : public Component {
public:
    static void Describe(Fields& fields) { fields.Field("drawnSide", &FlatBody::drawnSide_); }

private:
    /// How far the model's forward axis must point to the other side before the picture is mirrored.
    static constexpr float kMinSideways = 0.1f;

    void LateInFrame() override {
        const Ref<SceneObject> model = Owner().Parent();
        if (!model) return;
        const bool isMirrored = model->Forward().x * drawnSide_ < -kMinSideways;
        Owner().SetRotation(Quaternion::Identity());
        Owner().SetLocalScale({isMirrored ? -1.0f : 1.0f, 1, 1});
    }

    /// 1 if the picture faces +x, -1 if it faces -x.
    float drawnSide_ = 1;
};

REGISTER_TYPE(FlatBody);

}  // namespace Qelt::Act
