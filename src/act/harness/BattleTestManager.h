#pragma once

#include "act/values/PropertyMaps.h"
#include "engine/scene/Component.h"

class Camera;

namespace Qelt::Act::Test {

/// A component for test scenes. Initialises actors, act sets and tracks, and updates the act sets while it is enabled.
/// To play sounds, set `ActMgr::ActSoundPlay` after this component was created.
class BattleTestManager final : public Component {
public:
    static constexpr char kFilterPath[] = "Assets/Res/Combat/Data/ActFilter.asset";

    static void Describe(Fields& fields);

    /// The most recently created instance.
    static inline Ref<BattleTestManager> instance;
    static inline bool active = false;
    /// The main camera when this component was created.
    static inline Ref<Camera> battleCamera;

    static void Init();

    // Each call starts a new act set. Act sets that are already running continue.
    static void PlayTimeline(const std::string& id);
    static void PlayActSet(const std::string& name, ExternalArgs args);

    /// Set by the scene, but not used.
    Ref<SceneObject> troopRoot;

    void WhenCreated() override;
    void FirstFrame() override { active = true; }
    void EachFrame() override;
    void WhenDisabled() override { active = false; }
};

}  // namespace Qelt::Act::Test
