#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

/// The part of a model that is a flat picture. However the model is turned, it keeps the world's rotation, and shows
/// the turn by its mirror image. Only templates name it, so it has no header.
class FlatBody final : public Component {
public:
    static void Describe(Fields& fields) { fields.Field("drawnSide", &FlatBody::drawnSide_); }

private:
    /// Of the model's forward axis. With less, the picture stays as it is drawn.
    static constexpr float kLeastSideways = 0.1f;

    void LateInFrame() override {
        const Ref<SceneObject> model = Owner().Parent();
        if (!model) return;
        const bool isMirrored = model->Forward().x * drawnSide_ < -kLeastSideways;
        Owner().SetRotation(Quaternion::Identity());
        Owner().SetLocalScale({isMirrored ? -1.0f : 1.0f, 1, 1});
    }

    /// 1 if the picture looks towards +x, -1 if towards -x.
    float drawnSide_ = 1;
};

REGISTER_TYPE(FlatBody);

}  // namespace Qelt::Act
