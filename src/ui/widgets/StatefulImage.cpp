/*
 * Registers the image and adds its two sprites to the fields that `QeltImage` already describes.
 */
#include "ui/widgets/StatefulImage.h"

#include "engine/graphics/assets/Sprite.h"

namespace UI {

REGISTER_TYPE(StatefulImage);

void StatefulImage::Describe(Fields& fields) {
    QeltImage::Describe(fields);
    fields.Field("m_NormalSprite", &StatefulImage::normalSprite);
    fields.Field("m_DisableSprite", &StatefulImage::disableSprite);
}

}  // namespace UI
