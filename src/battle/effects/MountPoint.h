#pragma once

#include "engine/scene/Component.h"

namespace Game::Effect {

DESCRIBED_ENUM(MountPointEnum, NONE, HEAD, LEFT_ARM, RIGHT_ARM, LEFT_HAND, RIGHT_HAND, CHEST, LEFT_LGE, RIGHT_LEG,
               LEFT_FOOT, RIGHT_FOOT, FLOOT, LEFT_WEAPON, RIGHT_WEAPON, HUM, AIM_TARGET, EFFECT_1, EFFECT_2, EFFECT_3,
               EFFECT_4, EFFECT_5, EFFECT_6);

/// Marks a place on a model where effects start, aim or hang.
class MountPoint : public Component {
public:
    static void Describe(Fields& fields);

    /// The first of that type at or below `model`, depth first and inactive ones included; or empty.
    static Ref<SceneObject> Find(const SceneObject& model, MountPointEnum type);
    /// Makes `object` a child of `parent`, at its place and turned like it. Without a parent nothing happens.
    static void Hang(SceneObject& object, const Ref<SceneObject>& parent);

    MountPointEnum mountPointType = MountPointEnum::NONE;
};

}  // namespace Game::Effect
