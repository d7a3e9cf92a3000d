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

/// Animates the picture of a soldier: shows sprites in turn on the `SpriteRenderer` of the same object. Sprites are
/// named CHARACTER_STATE_DIRECTION_N, like "pan_blue_plain_fight_leftup_1". The character is the name of the parent
/// object without "(Clone)", and N is from 1 to 29.
class AutoAnimator final : public Component {
public:
    static constexpr float m_fEPS = 1e-5f;
    static constexpr int kDefaultRate = 8;

    static void Describe(Fields& fields);
    /// Clears the cache of frames. Existing animators keep their frames.
    static void ClearSprite();

    /// The path of a sprite atlas. If empty, the sprites in `m_arrSubSprite` are used.
    std::string frames;
    std::vector<Ref<Sprite>> m_arrSubSprite;
    /// The states that have their own frame rate. Other states use `kDefaultRate`.
    std::vector<SpriteAnimStateEnum> m_arrFPSKey;
    /// The frames per second for each state in `m_arrFPSKey`.
    std::vector<int> m_arrFPSValue;
    Ref<Material> m_selfMaterial;
    Ref<Material> m_enemyMaterial;

    void Init();
    bool HasState(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const;
    int FrameCount(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection) const;
    /// Does not change the picture immediately. The next change shows the second frame of the new animation, if there
    /// is one.
    void SwitchState(SpriteAnimStateEnum animState, SpriteDirectionEnum animDirection);
    /// Shows the next frame now. Does not call the callback of `OnAnimSpriteReachEnd`.
    void UpdateImmediately();
    /// Sets the callback that is called each time the last frame of an animation has been shown.
    void OnAnimSpriteReachEnd(Callback<> action) { reachEnd_ = std::move(action); }
    /// The seconds per frame of the current state.
    float m_fDelteTime() const { return 1.0f / rate_; }

    void WhenCreated() override { Init(); }
    void EachFrame() override;

private:
    class FrameLists;

    Ref<SpriteAtlas> Atlas() const;

    Ref<SpriteRenderer> renderer_;
    std::shared_ptr<const FrameLists> lists_;
    /// The frames of the current state and facing, from `lists_`.
    std::span<const Ref<Sprite>> current_;
    size_t index_ = 0;
    int rate_ = kDefaultRate;
    float elapsed_ = 0;
    Callback<> reachEnd_;
};
