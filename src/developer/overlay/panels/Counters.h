#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::TechArtTool {

/// The mean of the real frame rates over a stretch of game time. While the game stands still, so does the figure.
class FPSCounter final : public Component {
public:
    static void Describe(Fields& fields);

    /// Game seconds.
    float UpdateInterval = 0.5f;

    /// With two decimals; empty until the first stretch is over.
    std::string fpsText;
    /// Red below 30, yellow below 50, else green.
    Color color = Color::Clear();

private:
    void FirstFrame() override { m_timeleft = UpdateInterval; }
    void EachFrame() override;

    float m_accum = 0;
    int m_frames = 0;
    float m_timeleft = 0;
};

/// Counts the renderers below an object, every so many frames.
class DrawCallCounter final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> goRoot;
    int refreshEvery = 30;

    /// The renderers that some camera sees. In spite of the name: the engine draws many of them in one call.
    int drawcalls = 0;
    /// All renderers, inactive ones too.
    int rendererCount = 0;
    /// Green up to 100, yellow up to 200, else red.
    Color color = Color::Clear();

private:
    void LateInFrame() override;
    void Refresh();

    /// The frame of the next count. It starts at 0, so a counter that comes late counts in every frame until it has
    /// caught up.
    int64_t nextTest = 0;
};

}  // namespace Qelt::TechArtTool
