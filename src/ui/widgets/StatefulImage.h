#pragma once

#include "ui/widgets/QeltImage.h"

namespace UI {

/// An image with one sprite for the normal state and one for the disabled state. Until the first `ChangeSprite`, the
/// image shows the `sprite` of its template.
class StatefulImage final : public Qelt::UI::QeltImage {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> normalSprite;
    Ref<Sprite> disableSprite;

    void ChangeSprite(bool useNormal) { SetSprite(useNormal ? normalSprite : disableSprite); }
};

}  // namespace UI
