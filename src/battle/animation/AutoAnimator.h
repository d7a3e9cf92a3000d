#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "battle/animation/SpriteAnimEnums.h"
#include "engine/object/Callback.h"
#include "engine/scene/Component.h"

class Material;
class Sprite;
class SpriteAtlas;
class SpriteRenderer;

/// Flips through a soldier's frames on the sprite renderer beside it. They are named CHARACTER_STATE_DIRECTION_N, as in
/// "pan_blue_plain_fight_leftup_1": the character is the parent's name, and N runs from 1 to 29.
class AutoAnimator final : public Component {
public:
    static constexpr float m_fEPS = 1e-5f;
    static constexpr int kDefaultRate = 8;

    static void Describe(Fields& fields);
    /// Forgets the sorted frames that animators of one character share. Those that exist keep theirs.
    static void ClearSprite();

    /// The path of an atlas whose sprites are taken in place of `m_arrSubSprite`; it loads with the first soldier.
    std::string frames;
    std::vector<Ref<Sprite>> m_arrSubSprite;
    /// The states that have a rate of their own.
    std::vector<SpriteAnimStateEnum> m_arrFPSKey;
    /// Frames a second, for each of `m_arrFPSKey`.
    std::vector<int> m_arrFPSValue;
    Ref<Material> m_selfMaterial;
    Ref<Material> m_enemyMaterial;

    /// Runs when the object is created.
    void Init();
    bool HasState(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const;
    int FrameCount(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const;
    /// Shows nothing yet. A step advances before it shows, so the first frame of a list is seen only when it wraps.
    void SwitchState(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    /// Shows the next frame now, without the callback of `OnAnimSpriteReachEnd`.
    void UpdateImmediately();
    /// Replaces the callback for each step that leaves the last frame.
    void OnAnimSpriteReachEnd(Callback<> action) { reachEnd_ = std::move(action); }
    /// Seconds a frame, at the rate of the current state.
    float m_fDelteTime() const { return 1.0f / rate_; }

    void WhenCreated() override { Init(); }
    void EachFrame() override;

private:
    class FrameLists;

    Ref<SpriteAtlas> Atlas() const;

    Ref<SpriteRenderer> renderer_;
    std::shared_ptr<const FrameLists> lists_;
    /// One of `lists_`.
    std::span<const Ref<Sprite>> current_;
    size_t index_ = 0;
    int rate_ = kDefaultRate;
    float elapsed_ = 0;
    Callback<> reachEnd_;
};
