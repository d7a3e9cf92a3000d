/*
 * Plays the sprites of a character in a loop. `Init` finds or builds the character's `FrameLists`,
 * which animators share through a cache of weak pointers, and `SwitchState` then selects one list
 * and its frame rate. `EachFrame` counts the time, reports the end of the list and moves on
 * through `UpdateImmediately`. `current_` is only a view into `lists_`, so it must be selected
 * again whenever `lists_` is replaced.
 */
#include "battle/animation/AutoAnimator.h"

#include <map>

#include "base/Format.h"
#include "base/Immortal.h"
#include "core/resources/ResourceMgr.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(AutoAnimator);

/// The frames of a character by state and facing.
class AutoAnimator::FrameLists {
public:
    /// By character name. Shared by all animators of the character.
    static inline Immortal<std::map<std::string, std::weak_ptr<const FrameLists>>> gFrameLists;

    // Looks up each expected name instead of taking names apart. Sprites with other names are thus
    // ignored, and the frames are ordered by number, whatever their order in the source. An atlas
    // replaces the given sprites.
    FrameLists(std::string_view character, Ref<SpriteAtlas> atlas, std::vector<Ref<Sprite>> sprites) : atlas_(atlas) {
        if (atlas) {
            sprites.clear();
            for (const auto& [name, sprite] : atlas->Sprites()) sprites.push_back(sprite);
        }
        std::map<std::string_view, Ref<Sprite>> byName;
        for (const Ref<Sprite>& sprite : sprites) {
            // `emplace` keeps the first of several sprites with the same name.
            if (sprite) byName.emplace(sprite->Name(), sprite);
        }
        for (size_t state = 0; state < kStateWords.size(); ++state) {
            for (size_t direction = 0; direction < kDirectionWords.size(); ++direction) {
                const std::string stem =
                    Format("{0}_{1}_{2}_", character, kStateWords[state], kDirectionWords[direction]);
                for (int number = 1; number <= kMostFrames; ++number) {
                    const auto frame = byName.find(stem + std::to_string(number));
                    // A missing number leaves no gap and does not end the list: frames 1, 2 and 4
                    // become a list of three.
                    if (frame != byName.end()) lists_[state][direction].push_back(frame->second);
                }
            }
        }
    }

    // A copy would release the atlas's pixels a second time, possibly while the other object still
    // uses them.
    FrameLists(const FrameLists&) = delete;
    FrameLists& operator=(const FrameLists&) = delete;
    /// Called when no animator uses these frames any more.
    ~FrameLists() {
        if (atlas_) atlas_->ReleasePixels();
    }

    std::span<const Ref<Sprite>> Of(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const {
        const auto state = static_cast<size_t>(animState);
        // Facings count from 1. The value 0 wraps to the largest `size_t` and fails the range
        // check below.
        const size_t direction = static_cast<size_t>(animDirection) - 1;
        if (state >= kStateWords.size() || direction >= kDirectionWords.size()) return {};
        return lists_[state][direction];
    }

private:
    static constexpr int kMostFrames = 29;
    // In the order of the enumerations. There are no frames for dying.
    static constexpr std::array kStateWords{"idle", "move", "cheer", "", "fight"};
    // Facings on opposite sides share a word and so the same sprites. The negative x scale set in
    // `SpriteAnimComp::UpdateAnim` makes the difference.
    static constexpr std::array kDirectionWords{"up",   "leftup",   "left", "leftdown",
                                                "down", "leftdown", "left", "leftup"};

    Ref<SpriteAtlas> atlas_;
    std::vector<Ref<Sprite>> lists_[kStateWords.size()][kDirectionWords.size()];
};

void AutoAnimator::Describe(Fields& fields) {
    fields.Field("frames", &AutoAnimator::frames);
    fields.Field("m_arrSubSprite", &AutoAnimator::m_arrSubSprite);
    fields.Field("m_arrFPSKey", &AutoAnimator::m_arrFPSKey);
    fields.Field("m_arrFPSValue", &AutoAnimator::m_arrFPSValue);
    fields.Field("m_selfMaterial", &AutoAnimator::m_selfMaterial);
    fields.Field("m_enemyMaterial", &AutoAnimator::m_enemyMaterial);
}

// Only weak pointers are dropped. The next `Init` for a character builds its lists again, even if
// another animator still holds the earlier ones.
void AutoAnimator::ClearSprite() { FrameLists::gFrameLists->clear(); }

void AutoAnimator::Init() {
    constexpr std::string_view kCopyEnding = "(Clone)";
    std::string character = Owner().Parent() ? Owner().Parent()->Name() : "";
    // Copies of "pan_blue_plain" are named "pan_blue_plain(Clone)". Without the ending they share
    // one cache entry and match the sprite names.
    if (character.ends_with(kCopyEnding)) character.resize(character.size() - kCopyEnding.size());

    // A new name gets an empty weak pointer here. `lock` returns null for it, just as for lists
    // that have been destroyed.
    std::weak_ptr<const FrameLists>& shared = (*FrameLists::gFrameLists)[character];
    lists_ = shared.lock();
    // The assignment runs from right to left, so `lists_` owns the object before the weak pointer
    // refers to it. The weak pointer alone would not keep it alive.
    if (!lists_) shared = lists_ = std::make_shared<FrameLists>(character, Atlas(), m_arrSubSprite);

    renderer_ = Owner().GetComponent<SpriteRenderer>();
    elapsed_ = 0;
    // This must come after `lists_` is set, because it points `current_` into these lists.
    SwitchState(SpriteAnimStateEnum::ANIM_STAND, SpriteDirectionEnum::N);
}

Ref<SpriteAtlas> AutoAnimator::Atlas() const {
    return frames.empty() ? nullptr : Qelt::ResourceMgr::LoadResource<SpriteAtlas>(frames);
}

bool AutoAnimator::HasState(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const {
    return FrameCount(animState, animDirection) > 0;
}

int AutoAnimator::FrameCount(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const {
    return lists_ ? static_cast<int>(lists_->Of(animState, animDirection).size()) : 0;
}

void AutoAnimator::SwitchState(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) {
    const size_t place = std::ranges::find(m_arrFPSKey, animState) - m_arrFPSKey.begin();
    // The two vectors can differ in length, so a state without a value counts as having no rate.
    // Rejecting zero also protects the division in `m_fDelteTime`.
    const bool hasRate = place < std::min(m_arrFPSKey.size(), m_arrFPSValue.size()) && m_arrFPSValue[place] > 0;
    rate_ = hasRate ? m_arrFPSValue[place] : kDefaultRate;
    if (lists_) current_ = lists_->Of(animState, animDirection);
    // `elapsed_` is kept, so time already counted shortens the wait for the first change of the
    // new animation.
    index_ = 0;
}

void AutoAnimator::EachFrame() {
    if (current_.empty()) return;
    // The picture changes in the call after the time is reached. At 8 frames per second and 0.05
    // seconds per call, three calls add up to 0.15, and the fourth changes it. `m_fEPS` absorbs
    // rounding errors in the sum.
    if (elapsed_ < m_fDelteTime() - m_fEPS) {
        elapsed_ += Time::Delta();
        return;
    }
    // Discard the time by which `elapsed_` exceeds the frame's duration. This makes animations slightly slower than
    // their frame rate. An attack ends with its animation, so a change here would also change the fights.
    elapsed_ = 0;
    // The callback may switch the animation. `UpdateImmediately` then works on the new list, which
    // can be empty, so it needs its own check.
    if (index_ + 1 == current_.size()) reachEnd_();
    UpdateImmediately();
}

void AutoAnimator::UpdateImmediately() {
    if (current_.empty()) return;
    // After the last frame comes the first again; a single frame stays at index 0.
    index_ = (index_ + 1) % current_.size();
    if (renderer_) renderer_->sprite = current_[index_];
}
