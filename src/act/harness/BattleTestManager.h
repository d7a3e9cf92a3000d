#pragma once

#include "act/values/PropertyMaps.h"
#include "engine/scene/Component.h"

class Camera;

namespace Qelt::Act::Test {

/// Gives its scene actors, act sets and tracks, and drives the sets while it is enabled. Sounds are the scene's affair:
/// it may set `ActMgr::ActSoundPlay` once this has been created.
class BattleTestManager final : public Component {
public:
    static constexpr char kFilterPath[] = "Assets/Res/Combat/Data/ActFilter.asset";

    static void Describe(Fields& fields);

    /// The one created last.
    static inline Ref<BattleTestManager> instance;
    /// From its creation until it is disabled.
    static inline bool active = false;
    /// The main camera at its creation.
    static inline Ref<Camera> battleCamera;

    static void Init();
    // Each play gets a new cookie, and so cancels nothing.
    static void PlayTimeline(const std::string& id);
    static void PlayActSet(const std::string& name, ExternalArgs args);

    /// For whoever builds the scene; nothing reads it.
    Ref<SceneObject> troopRoot;

    void WhenCreated() override;
    void FirstFrame() override { active = true; }
    void EachFrame() override;
    void WhenDisabled() override { active = false; }
};

}  // namespace Qelt::Act::Test
