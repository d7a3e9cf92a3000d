#pragma once

#include "ui/widgets/QeltImage.h"

namespace UI {

/// An image with a second sprite for when its control is off. Only `ChangeSprite` puts either on show.
class StatefulImage final : public Qelt::UI::QeltImage {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> normalSprite;
    Ref<Sprite> disableSprite;

    void ChangeSprite(bool useNormal) { SetSprite(useNormal ? normalSprite : disableSprite); }
};

}  // namespace UI
