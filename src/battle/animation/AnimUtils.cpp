/*
 * Works out the name hash and scale for a state and facing, and the attack duration for a kind of
 * unit. Both caches are filled on first request and shared by all callers. They hand out
 * references, which stay valid while other entries are added because a map does not move its
 * elements.
 */
#include "battle/animation/AnimUtils.h"

#include <map>

#include "base/Digest.h"
#include "base/Format.h"
#include "base/Immortal.h"
#include "battle/animation/AutoAnimator.h"
#include "battle/units/TActor.h"

namespace {

template <size_t Count>
std::string_view WordAt(const std::array<const char*, Count>& words, size_t index) {
    // A negative enumeration value becomes a huge index and also gives the empty word.
    return index < Count ? words[index] : "";
}

}  // namespace

const AnimUtils::AnimInfo& AnimUtils::GetSpriteAnimInfo(SpriteAnimStateEnum animState,
                                                        SpriteDirectionEnum animDirection) {
    static Immortal<std::map<std::pair<SpriteAnimStateEnum, SpriteDirectionEnum>, AnimInfo>> known;
    const auto [entry, isNew] = known->try_emplace({animState, animDirection});
    if (isNew) entry->second = GetAnimNameHashAndScale(animState, animDirection);
    return entry->second;
}

AnimUtils::AnimInfo AnimUtils::GetAnimNameHashAndScale(SpriteAnimStateEnum animState,
                                                       SpriteDirectionEnum animDirection) {
    using enum SpriteDirectionEnum;
    // Facings count from 1. Entries 2 and 8, 3 and 7, and 4 and 6 share a word, so both facings of
    // a pair get the same hash.
    constexpr std::array kDirectionNames{"", "N", "NE", "E", "SE", "S", "SE", "E", "NE"};
    constexpr std::array kStateNames{"stand", "move", "swing", "die", "attack"};

    const std::string name = Format("{0}_{1}", WordAt(kDirectionNames, static_cast<size_t>(animDirection)),
                                    WordAt(kStateNames, static_cast<size_t>(animState)));
    const bool isMirrored = animDirection == NW || animDirection == W || animDirection == SW;
    return {static_cast<int>(Digest::Crc32(ToBytes(name))), {isMirrored ? -1.0f : 1.0f, 1, 1}};
}

const AnimUtils::AnimTimeInfo& AnimUtils::GetAnimTimeInfo(const TActor& actor) {
    const AutoAnimator& animator = *actor.AnimComp().Anim();
    // Frames times seconds per frame: 6 frames at 8 per second last 0.75 seconds.
    const float seconds =
        animator.FrameCount(SpriteAnimStateEnum::ANIM_ATTACK, SpriteDirectionEnum::N) * animator.m_fDelteTime();
    static Immortal<std::map<int, AnimTimeInfo>> known;
    // If the sprite type is known, `try_emplace` ignores the new durations and returns the stored
    // ones.
    return known->try_emplace(actor.Data->SpriteType, seconds, seconds).first->second;
}
