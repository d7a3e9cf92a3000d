#include "engine/animation/AnimationClip.h"

#include <span>

#include "engine/content/StoredAsset.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"

namespace {

const AssetKind kClipKind(TypeOf<AnimationClip>(), {".clip"}, DecodeStoredAsset<AnimationClip>);

template <class Vector>
Vector With(Vector vector, int axis, float value) {
    vector[axis] = value;
    return vector;
}

void SetAnchored(SceneObject& target, int axis, float value) {
    if (const auto rect = target.GetComponent<UiRect>())
        rect->SetAnchoredPosition(With(rect->AnchoredPosition(), axis, value));
}

void SetPivotY(SceneObject& target, float value) {
    if (const auto rect = target.GetComponent<UiRect>()) rect->SetPivot({rect->Pivot().x, value});
}

void SetRise(SceneObject& target, float value) {
    const auto rect = target.GetComponent<UiRect>();
    if (rect && rect->Size().y > 0) SetPivotY(target, 0.5f - value / rect->Size().y);
}

void SetSize(SceneObject& target, int axis, float value) {
    if (const auto rect = target.GetComponent<UiRect>()) rect->SetSize(axis, value);
}

void SetChannel(SceneObject& target, float Color::*channel, float value) {
    if (const auto graphic = target.GetComponent<Graphic>()) {
        Color color = graphic->GetColor();
        color.*channel = value;
        graphic->SetColor(color);
    } else if (const auto renderer = target.GetComponent<SpriteRenderer>()) {
        renderer->color.*channel = value;
    }
}

void SetAlpha(SceneObject& target, float value) {
    if (const auto group = target.GetComponent<CanvasGroup>())
        group->SetAlpha(value);
    else
        SetChannel(target, &Color::a, value);
}

void SetSprite(SceneObject& target, const Ref<Sprite>& sprite) {
    if (const auto image = target.GetComponent<Image>())
        image->SetSprite(sprite);
    else if (const auto renderer = target.GetComponent<SpriteRenderer>())
        renderer->sprite = sprite;
}

std::span<const AnimationTrack> TracksOf(const ClipMoment& moment) {
    return moment.clip ? moment.clip->tracks : std::span<const AnimationTrack>();
}

float ValueOf(const AnimationTrack& track, const ClipMoment& moment) {
    return track.ValueAt(moment.time, moment.clip->length);
}

const AnimationTrack* CounterpartIn(const ClipMoment& moment, const AnimationTrack& track) {
    for (const AnimationTrack& other : TracksOf(moment)) {
        if (other.property == track.property && other.path == track.path) return &other;
    }
    return nullptr;
}

bool ChangesInSteps(AnimatedProperty property) {
    return property == AnimatedProperty::Active || property == AnimatedProperty::Sprite;
}

float ValueBetween(AnimatedProperty property, float from, float to, float share) {
    const bool turns = property >= AnimatedProperty::TurnX && property <= AnimatedProperty::TurnZ;
    return from + (turns ? Maths::ShortestTurn(from, to) : to - from) * share;
}

}  // namespace

void AnimationTrack::Describe(Fields& fields) {
    fields.Field("path", &AnimationTrack::path);
    fields.Field("property", &AnimationTrack::property);
    fields.Field("keys", &AnimationTrack::keys);
    fields.Field("sprites", &AnimationTrack::sprites);
    fields.Field("atlas", &AnimationTrack::atlas);
    fields.Field("frames", &AnimationTrack::frames);
}

float AnimationTrack::ValueAt(float time, float length) const {
    if (!keys.keys.empty()) return keys.Evaluate(time);
    return Maths::InverseLerp(0, length, time) * static_cast<float>(SpriteCount());
}

Ref<Sprite> AnimationTrack::SpriteAt(float index) const {
    const int place = Maths::Clamp(Maths::FloorToInt(index), 0, SpriteCount() - 1);
    return atlas ? atlas->GetSprite(frames[place]) : sprites[place];
}

void AnimationTrack::Apply(SceneObject& target, float value) const {
    using enum AnimatedProperty;
    const auto axisFrom = [this](AnimatedProperty first) {
        return static_cast<int>(property) - static_cast<int>(first);
    };
    switch (property) {
        case X:
        case Y:
        case Z: return target.SetLocalPosition(With(target.LocalPosition(), axisFrom(X), value));
        case AnchoredX:
        case AnchoredY: return SetAnchored(target, axisFrom(AnchoredX), value);
        case PivotY: return SetPivotY(target, value);
        case Rise: return SetRise(target, value);
        case Width:
        case Height: return SetSize(target, axisFrom(Width), value);
        case Scale: return target.SetLocalScale({value, value, target.LocalScale().z});
        case ScaleX:
        case ScaleY: return target.SetLocalScale(With(target.LocalScale(), axisFrom(ScaleX), value));
        case TurnX:
        case TurnY:
        case TurnZ: return target.SetLocalEulerAngles(With(target.LocalEulerAngles(), axisFrom(TurnX), value));
        case Red: return SetChannel(target, &Color::r, value);
        case Green: return SetChannel(target, &Color::g, value);
        case Blue: return SetChannel(target, &Color::b, value);
        case Alpha: return SetAlpha(target, value);
        case Active: return target.SetActive(value >= 0.5f);
        case Sprite:
            if (SpriteCount() > 0) SetSprite(target, SpriteAt(value));
    }
}

void AnimationEvent::Describe(Fields& fields) {
    fields.Field("time", &AnimationEvent::time);
    fields.Field("operation", &AnimationEvent::operation);
    fields.Field("argument", &AnimationEvent::argument);
}

void AnimationClip::Describe(Fields& fields) {
    fields.Field("length", &AnimationClip::length);
    fields.Field("loop", &AnimationClip::loop);
    fields.Field("tracks", &AnimationClip::tracks);
    fields.Field("events", &AnimationClip::events);
}

void AnimationClip::Pose(SceneObject& root, float time) const {
    for (const AnimationTrack& track : tracks) {
        if (const Ref<SceneObject> target = root.Find(track.path)) track.Apply(*target, track.ValueAt(time, length));
    }
}

void AnimationClip::PoseBetween(SceneObject& root, const ClipMoment& from, const ClipMoment& to, float share) {
    for (const AnimationTrack& track : TracksOf(from)) {
        const Ref<SceneObject> target = root.Find(track.path);
        if (target && !CounterpartIn(to, track)) track.Apply(*target, ValueOf(track, from));
    }
    for (const AnimationTrack& track : TracksOf(to)) {
        const Ref<SceneObject> target = root.Find(track.path);
        if (!target) continue;
        const AnimationTrack* earlier = CounterpartIn(from, track);
        if (earlier && !ChangesInSteps(track.property))
            track.Apply(*target, ValueBetween(track.property, ValueOf(*earlier, from), ValueOf(track, to), share));
        else if (earlier && share < 0.5f)
            earlier->Apply(*target, ValueOf(*earlier, from));
        else
            track.Apply(*target, ValueOf(track, to));
    }
}
