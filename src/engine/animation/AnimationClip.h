#pragma once

#include "engine/maths/Curve.h"
#include "engine/object/Asset.h"
#include "engine/object/ObjectType.h"

class SceneObject;
class Sprite;
class SpriteAtlas;

/// What a track changes. `X`, `Y` and `Z` are the local position, the turns are degrees about an axis, and `Scale` is
/// x and y together. `Alpha` is that of the object's canvas group, else of its graphic or sprite renderer. `Active` is
/// on from one half; `Sprite` is an index into the track's sprites. `PivotY` slides a rect whatever its place;
/// so does `Rise`, by units, for one of a fixed height whose pivot rests in its middle.
DESCRIBED_ENUM(AnimatedProperty, X, Y, Z, AnchoredX, AnchoredY, PivotY, Rise, Width, Height, Scale, ScaleX, ScaleY,
               TurnX, TurnY, TurnZ, Red, Green, Blue, Alpha, Active, Sprite);

struct AnimationTrack {
    /// From the animated object; a track whose object or component is missing does nothing.
    std::string path;
    AnimatedProperty property = AnimatedProperty::X;
    Curve keys;
    /// Without keys they are shown one after the other over the clip's length.
    std::vector<Ref<Sprite>> sprites;
    /// Holds the `frames`.
    Ref<SpriteAtlas> atlas;
    /// In place of `sprites`, for sprites that have no path of their own: their names in `atlas`.
    std::vector<std::string> frames;

    static void Describe(Fields& fields);
    /// `length` is that of the track's clip.
    float ValueAt(float time, float length) const;
    void Apply(SceneObject& target, float value) const;

private:
    int SpriteCount() const { return static_cast<int>(atlas ? frames.size() : sprites.size()); }
    Ref<Sprite> SpriteAt(float index) const;
};

/// Calls the named `operation` on every component of the animated object that has it.
struct AnimationEvent {
    float time = 0;
    std::string operation;
    Json argument;

    static void Describe(Fields& fields);
};

class AnimationClip;

/// One moment of a clip. Without a clip it leaves everything as it is.
struct ClipMoment {
    Ref<AnimationClip> clip;
    float time = 0;
};

/// A motion as content, in a file that ends in ".clip":
///     {"length": 0.2, "tracks": [{"path": "Card", "property": "Alpha", "keys": [[0, 1], [0.2, 0]]}]}
class AnimationClip : public Asset {
public:
    static void Describe(Fields& fields);

    /// Puts `root` and what is below it into the pose that the clip has at `time`.
    void Pose(SceneObject& root, float time) const;
    /// The pose `share` of the way from one moment to another. Turns go the shorter way, sprites and switches change
    /// half way, and what only one of the clips moves follows that one.
    static void PoseBetween(SceneObject& root, const ClipMoment& from, const ClipMoment& to, float share);

    float length = 0;
    bool loop = false;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;
};
