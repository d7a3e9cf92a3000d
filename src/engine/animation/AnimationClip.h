#pragma once

#include "engine/maths/Curve.h"
#include "engine/object/Asset.h"
#include "engine/object/ObjectType.h"

class SceneObject;
class Sprite;
class SpriteAtlas;

/// The property that a track changes. `X`, `Y` and `Z` are the local position, `TurnX` to `TurnZ` are Euler angles in
/// degrees, and `Scale` sets x and y. `Alpha` applies to the object's canvas group, else to its graphic or sprite
/// renderer. `Active` activates the object if the value is at least 0.5, else deactivates it. `Sprite` is an index into
/// the track's sprites.
///
/// `PivotY` and `Rise` move a UI rect up or down by changing its vertical pivot, so that other tracks or code can
/// change the anchored position. The value of `PivotY` is the pivot. The value of `Rise` is a distance: 0 centres the
/// pivot, and positive values move the rect up from there.
DESCRIBED_ENUM(AnimatedProperty, X, Y, Z, AnchoredX, AnchoredY, PivotY, Rise, Width, Height, Scale, ScaleX, ScaleY,
               TurnX, TurnY, TurnZ, Red, Green, Blue, Alpha, Active, Sprite);

struct AnimationTrack {
    /// The path of the target, relative to the animated object. The track has no effect if the target does not exist or
    /// has no component with this property.
    std::string path;
    AnimatedProperty property = AnimatedProperty::X;
    Curve keys;
    /// If `keys` is empty, the sprites are shown one after the other, spread over the clip's length.
    std::vector<Ref<Sprite>> sprites;
    /// Contains the sprites named in `frames`.
    Ref<SpriteAtlas> atlas;
    /// The names of sprites in `atlas`. Used instead of `sprites` if `atlas` is set.
    std::vector<std::string> frames;

    static void Describe(Fields& fields);
    /// `length` is the length of the track's clip.
    float ValueAt(float time, float length) const;
    void Apply(SceneObject& target, float value) const;

private:
    int SpriteCount() const { return static_cast<int>(atlas ? frames.size() : sprites.size()); }
    Ref<Sprite> SpriteAt(float index) const;
};

/// Calls `operation` on all components of the animated object that have an operation with this name.
struct AnimationEvent {
    float time = 0;
    std::string operation;
    Json argument;

    static void Describe(Fields& fields);
};

class AnimationClip;

/// A clip and a time in it, in seconds. If `clip` is empty, nothing is animated.
struct ClipMoment {
    Ref<AnimationClip> clip;
    float time = 0;
};

/// An animation, loaded from a ".clip" file:
///
///     {"length": 0.2, "tracks": [{"path": "Card", "property": "Alpha", "keys": [[0, 1], [0.2, 0]]}]}
class AnimationClip : public Asset {
public:
    static void Describe(Fields& fields);

    /// Applies the values that all tracks have at `time` to `root` and the objects below it.
    void Pose(SceneObject& root, float time) const;
    /// Applies a blend of two clips: a `share` of 0 is `from`, 1 is `to`. Angles rotate in the shorter direction.
    /// `Active` and `Sprite` change at 0.5. Properties that only one clip animates get the values of that clip.
    static void PoseBetween(SceneObject& root, const ClipMoment& from, const ClipMoment& to, float share);

    float length = 0;
    bool loop = false;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;
};
