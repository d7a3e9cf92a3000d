#pragma once

#include "battle/units/SpriteComp.h"

class SpriteRenderer;

/// Shows or hides a whole unit, or only its body and shadow.
class SpriteVisibleComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    void Init(Ref<SpriteRenderer> renderer, Ref<SpriteRenderer> shadow);

    bool Visible() const { return visible_; }
    void SetVisible(bool visible);
    /// The visibility of body and shadow only. A dying unit hides them, but not its die effect.
    bool VisibleSpriteRender() const { return visibleSpriteRender_; }
    void SetVisibleSpriteRender(bool visible);

    void Dispose() override;

private:
    Ref<SpriteRenderer> renderer_;
    Ref<SpriteRenderer> shadow_;
    bool visible_ = false;
    bool visibleSpriteRender_ = false;
};
