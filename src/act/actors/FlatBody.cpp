#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

/// A flat picture in a model. The picture does not rotate with the model, but is mirrored when the model turns to the
/// other side.
class FlatBody final : public Component {
public:
    static void Describe(Fields& fields) { fields.Field("drawnSide", &FlatBody::drawnSide_); }

private:
    /// The picture is not mirrored if the x component of the model's forward direction is between minus this value and
    /// this value.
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
