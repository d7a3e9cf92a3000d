#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Plays the clip "cast_hit" of a model whose animation is stored as one sequence of frames. A clip is a range of these
/// frames. This class needs no update per frame: it passes the range to the renderers of its object and of the objects
/// below it, and their shader computes the current frame:
///
///     frame = _AnimStart + wrapped(_AnimOff + (time - _SceneStart) * _Speed, _AnimEnd - _AnimStart)
///
/// `wrapped(x, n)` is the remainder of x / n. The remainder is never negative, even if x is negative.
/// "Shaders/Act/Baked.shader" is an example.
class BakeAnim : public Component {
public:
    struct AnimData {
        std::string name;
        /// The first frame.
        int index = 0;
        /// The number of frames.
        int length = 0;

        static void Describe(Fields& fields);
    };

    struct BoneData {
        Ref<SceneObject> bone;
        Vector3 position;
        Quaternion quaternion;
        Vector3 scale;

        static void Describe(Fields& fields);
    };

    struct BoneFrame {
        std::vector<BoneData> bones;

        static void Describe(Fields& fields);
    };

    struct Anim {
        std::vector<AnimData> datas;
        /// Stored but not used.
        std::vector<BoneFrame> frames;

        static void Describe(Fields& fields);
    };

    static void Describe(Fields& fields);

    /// Stored but not used.
    int length = 0;
    Anim anim;
    /// Frames per second. Use `ChangeSpeed` to change the speed of a clip that is playing.
    float speed = 30;

    /// The clip that is playing.
    std::optional<AnimData> animData;
    /// Set when a clip starts. Not updated while the clip is playing.
    int frameCurrent = 0;
    int frameBegin = 0;
    /// The position in the clip when it was started or its speed was last changed.
    int frameOffset = 0;
    int frameCount = 0;

    /// Changes `speed`. The clip does not continue at its current frame, but at a frame that depends on the time since
    /// the scene was loaded. This jump is intended.
    void ChangeSpeed(float s);
    /// Does nothing, because no bones are moved.
    void UpdateBoneFrame() {}

private:
    void WhenCreated() override { PlayAnim("cast_hit"); }

    void PlayAnim(std::string_view animName);
    void PlayFrame(std::optional<AnimData> data, int offFrame);
    void SetOnRenderers(std::string_view name, float value) const;
    void PublishClock() const;
};

}  // namespace Qelt
