#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Plays clips that are baked into what a model is drawn with, as ranges of one row of frames. It does no work in a
/// frame: it tells the renderers at and below its object which frames to show, and their shader counts them:
///
///     frame = _AnimStart + wrapped(_AnimOff + (time - _SceneStart) * _Speed, _AnimEnd - _AnimStart)
///
/// The sum may be negative. "Shaders/Act/Baked.shader" is such a shader. It begins with the clip "cast_hit".
class BakeAnim : public Component {
public:
    struct AnimData {
        std::string name;
        /// The clip's first frame.
        int index = 0;
        /// How many frames the clip has.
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
        /// Only stored.
        std::vector<BoneFrame> frames;

        static void Describe(Fields& fields);
    };

    static void Describe(Fields& fields);

    /// Only stored.
    int length = 0;
    Anim anim;
    /// Frames a second. Once it plays, change it by `ChangeSpeed`.
    float speed = 30;

    /// The clip that is played.
    std::optional<AnimData> animData;
    /// The frame at which the clip was started.
    int frameCurrent = 0;
    int frameBegin = 0;
    /// Where in the clip it stood when it was started or its speed was changed.
    int frameOffset = 0;
    int frameCount = 0;

    /// The clip jumps by as many frames as the two speeds differ over the scene's whole life.
    void ChangeSpeed(float s);
    /// Empty: no bone is moved.
    void UpdateBoneFrame() {}

private:
    void WhenCreated() override { PlayAnim("cast_hit"); }

    void PlayAnim(std::string_view animName);
    void PlayFrame(std::optional<AnimData> data, int offFrame);
    void SetOnRenderers(std::string_view name, float value) const;
    void PublishClock() const;
};

}  // namespace Qelt
