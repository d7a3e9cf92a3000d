#pragma once

#include "ui/widgets/QeltImage.h"

namespace UI {

/// An image with a second sprite for the disabled state. Neither sprite is shown before `ChangeSprite` is called.
class StatefulImage final : public Qelt::UI::QeltImage {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> normalSprite;
    Ref<Sprite> disableSprite;

    void ChangeSprite(bool useNormal) { SetSprite(useNormal ? normalSprite : disableSprite); }
};

}  // namespace UI
