#pragma once

#include "engine/scene/Component.h"

namespace Game::Effect {

DESCRIBED_ENUM(MountPointEnum, NONE, HEAD, LEFT_ARM, RIGHT_ARM, LEFT_HAND, RIGHT_HAND, CHEST, LEFT_LGE, RIGHT_LEG,
               LEFT_FOOT, RIGHT_FOOT, FLOOT, LEFT_WEAPON, RIGHT_WEAPON, HUM, AIM_TARGET, EFFECT_1, EFFECT_2, EFFECT_3,
               EFFECT_4, EFFECT_5, EFFECT_6);

/// Marks a point of a model, such as a hand, at which an effect is attached, starts or ends.
class MountPoint : public Component {
public:
    static void Describe(Fields& fields);

    /// Returns the first mount point of that type at or below `model`, in depth-first order, even if inactive. Null if
    /// there is none.
    static Ref<SceneObject> Find(const SceneObject& model, MountPointEnum type);
    /// Makes `object` a child of `parent`, with the same position and rotation. Does nothing if `parent` is null.
    static void Hang(SceneObject& object, const Ref<SceneObject>& parent);

    MountPointEnum mountPointType = MountPointEnum::NONE;
};

}  // namespace Game::Effect
