#include "ui/widgets/rich/QeltSpriteAsset.h"

#include "engine/object/ObjectType.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltSpriteAsset);

void SpriteInfor::Describe(Fields& fields) {
    fields.Field("Id", &SpriteInfor::Id);
    fields.Field("Name", &SpriteInfor::Name);
    fields.Field("Pivot", &SpriteInfor::Pivot);
    fields.Field("Rect", &SpriteInfor::Rect);
    fields.Field("Sprite", &SpriteInfor::Sprite);
    fields.Field("Tag", &SpriteInfor::Tag);
    fields.Field("Uv", &SpriteInfor::Uv);
}

void SpriteInforGroup::Describe(Fields& fields) {
    fields.Field("Tag", &SpriteInforGroup::Tag);
    fields.Field("ListSpriteInfor", &SpriteInforGroup::ListSpriteInfor);
    fields.Field("Width", &SpriteInforGroup::Width);
    fields.Field("Size", &SpriteInforGroup::Size);
    fields.Field("YOffset", &SpriteInforGroup::YOffset);
    fields.Field("XOffset", &SpriteInforGroup::XOffset);
}

void QeltSpriteAsset::Describe(Fields& fields) {
    fields.Field("Id", &QeltSpriteAsset::Id);
    fields.Field("IsStatic", &QeltSpriteAsset::IsStatic);
    fields.Field("TexSource", &QeltSpriteAsset::TexSource);
    fields.Field("ListSpriteGroup", &QeltSpriteAsset::ListSpriteGroup);
}

}  // namespace Qelt::UI
