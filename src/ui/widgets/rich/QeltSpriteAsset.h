#pragma once

#include <string>
#include <vector>

#include "engine/graphics/assets/Sprite.h"
#include "engine/maths/MathsFields.h"

namespace Qelt::UI {

/// One frame of a picture. Texts use only the `Uv` of the first frame.
struct SpriteInfor {
    static void Describe(Fields& fields);

    int Id = 0;
    std::string Name;
    Vector2 Pivot;
    ::Rect Rect;
    Ref<::Sprite> Sprite;
    std::string Tag;
    /// In this order: top left, top right, bottom right, bottom left.
    std::vector<Vector2> Uv;
};

/// A picture that texts refer to by its `Tag`.
struct SpriteInforGroup {
    static void Describe(Fields& fields);

    std::string Tag;
    std::vector<SpriteInfor> ListSpriteInfor;
    /// The picture's width, as a multiple of its height `Size`. Also scales the offsets.
    float Width = 1;
    float Size = 24;
    int YOffset = 0;
    int XOffset = 0;
};

/// A set of pictures in one texture. Texts refer to the set by its `Id`.
class QeltSpriteAsset final : public Asset {
public:
    static void Describe(Fields& fields);

    int Id = 0;
    bool IsStatic = false;
    Ref<Texture> TexSource;
    std::vector<SpriteInforGroup> ListSpriteGroup;
};

}  // namespace Qelt::UI
