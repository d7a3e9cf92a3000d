/*
 * Starts baked clips by handing a frame range and a clock to the renderers. `PlayAnim` looks up a
 * clip, and `PlayFrame` checks and stores it and publishes its range. `PublishClock` must follow
 * each change of `frameOffset` or `speed`, because the shader computes the frame from the
 * published values alone.
 */
#include "act/models/BakeAnim.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/graphics/Renderer.h"
#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

namespace Qelt {

REGISTER_TYPE(BakeAnim);

void BakeAnim::AnimData::Describe(Fields& fields) {
    fields.Field("name", &AnimData::name);
    fields.Field("index", &AnimData::index);
    fields.Field("length", &AnimData::length);
}

void BakeAnim::BoneData::Describe(Fields& fields) {
    fields.Field("bone", &BoneData::bone);
    fields.Field("position", &BoneData::position);
    fields.Field("quaternion", &BoneData::quaternion);
    fields.Field("scale", &BoneData::scale);
}

void BakeAnim::BoneFrame::Describe(Fields& fields) { fields.Field("bones", &BoneFrame::bones); }

void BakeAnim::Anim::Describe(Fields& fields) {
    fields.Field("datas", &Anim::datas);
    fields.Field("frames", &Anim::frames);
}

void BakeAnim::Describe(Fields& fields) {
    fields.Field("length", &BakeAnim::length);
    fields.Field("anim", &BakeAnim::anim);
    fields.Field("speed", &BakeAnim::speed);
}

void BakeAnim::PlayAnim(std::string_view animName) {
    const auto clip = std::ranges::find(anim.datas, animName, &AnimData::name);
    // An unknown name leaves the current clip playing, without a message.
    if (clip != anim.datas.end()) PlayFrame(*clip, 0);
}

void BakeAnim::PlayFrame(std::optional<AnimData> data, int offFrame) {
    animData.reset();
    if (!data) return Log::Error("PlayFrame Error: animData is null");
    // Also prevents a division by zero in the remainder below.
    if (data->length < 1) return Log::Error("PlayFrame Error: animData.length is 0");

    animData = data;
    frameBegin = data->index;
    frameCount = data->length;
    frameOffset = offFrame % frameCount;
    frameCurrent = frameBegin + frameOffset;
    SetOnRenderers("_AnimStart", static_cast<float>(frameBegin));
    // The end is exclusive: a clip with index 20 and length 10 publishes 20 and 30 and shows the
    // frames 20 to 29.
    SetOnRenderers("_AnimEnd", static_cast<float>(frameBegin) + static_cast<float>(frameCount));
    PublishClock();
}

void BakeAnim::ChangeSpeed(float s) {
    // Before the first clip there is no range to wrap into, so the new speed is just stored and
    // published.
    if (frameCount > 0) {
        const float now = Time::SecondsSinceSceneLoad();
        const auto offset = static_cast<float>(frameOffset);
        // For example, 10 seconds after loading, a change from 30 to 60 gives a jump of 300. In a
        // clip of 40 frames, offset 5 becomes 305 % 40 = 25. A lower speed can make the offset
        // negative, which the shader wraps.
        const int64_t jump = Maths::CeilToInt((now * s + offset) - (now * speed + offset));
        frameOffset = static_cast<int>((frameOffset + jump) % frameCount);
    }
    speed = s;
    PublishClock();
}

void BakeAnim::PublishClock() const {
    const float now = Time::SecondsSinceSceneLoad();
    // Subtracts the frames that the shader's clock has already counted, so the clip is at
    // `frameOffset` now. With offset 5, 10 seconds and speed 30, this is -295, and the shader adds
    // 300.
    SetOnRenderers("_AnimOff", static_cast<float>(frameOffset) - now * speed);
    SetOnRenderers("_Speed", speed);
    // The variable `time` of a shader is the game time since the application started, not since the scene was loaded.
    SetOnRenderers("_SceneStart", static_cast<float>(Time::GameSeconds() - now));
}

void BakeAnim::SetOnRenderers(std::string_view name, float value) const {
    for (const Ref<Renderer>& renderer : Owner().GetComponentsBelow<Renderer>(Among::All))
        renderer->Overrides().SetFloat(name, value);
}

}  // namespace Qelt
