#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::TechArtTool {

/// Computes the average frame rate over an interval of game time. The result does not change while the game is paused.
class FPSCounter final : public Component {
public:
    static void Describe(Fields& fields);

    /// In seconds of game time.
    float UpdateInterval = 0.5f;

    /// The frame rate with two decimals. Empty during the first interval.
    std::string fpsText;
    /// Red below 30, yellow below 50, otherwise green.
    Color color = Color::Clear();

private:
    void FirstFrame() override { m_timeleft = UpdateInterval; }
    void EachFrame() override;

    float m_accum = 0;
    int m_frames = 0;
    float m_timeleft = 0;
};

/// Counts the renderers below an object, once every `refreshEvery` frames.
class DrawCallCounter final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> goRoot;
    int refreshEvery = 30;

    /// The number of renderers that at least one camera sees. This is only an estimate of the draw calls, because the
    /// engine can draw several renderers in one call.
    int drawcalls = 0;
    /// The number of all renderers, including inactive ones.
    int rendererCount = 0;
    /// Green up to 100, yellow up to 200, otherwise red.
    Color color = Color::Clear();

private:
    void LateInFrame() override;
    void Refresh();

    /// The next refresh is after the frame with this number. Each refresh adds `refreshEvery` to the number. The number
    /// starts at 0, so a counter that is created after many frames refreshes in every frame at first.
    int64_t nextTest = 0;
};

}  // namespace Qelt::TechArtTool
