#pragma once

#include <array>
#include <map>
#include <span>

#include "ui/widgets/rich/QeltSpriteGraphic.h"

namespace Qelt::UI {

/// A picture in a text.
struct SpriteTagInfo {
    /// The picture's position in the output text, in UTF-16 units, times 4.
    int Index = 0;
    int Id = 0;
    std::string Tag;
    Vector2 Size;
    /// The corners in world space. Empty while the picture is not drawn, for example because the text is truncated.
    std::optional<std::array<Vector3, 4>> Pos;
    std::array<Vector2, 4> UVs;
    int XOffset = 0;
    int YOffset = 0;
};

/// Provides the pictures for the rich texts on its object and below. For each picture set (`QeltSpriteAsset`), one
/// graphic draws the pictures of all these texts. Changes are drawn from the next frame on.
class QeltTextManager final : public Component {
public:
    static void Describe(Fields& fields);

    /// The outer key is the id of the picture set. The inner key is the name of the picture. If several sets have the
    /// same id, or several pictures of a set have the same name, the first is used. Pictures without frames are
    /// ignored.
    std::map<int, std::map<std::string, SpriteInforGroup, std::less<>>> IndexSpriteInfo;

    /// Adds the pictures of new sets.
    void Initialize();
    /// Returns null if the picture does not exist.
    const SpriteInforGroup* Find(int id, std::string_view name) const;
    /// Updates the pictures that `text` shows from the set `id`. Ignores the `tags` of other sets.
    void UpdateTextInfo(const Graphic& text, int id, std::span<const SpriteTagInfo> tags);

private:
    void WhenCreated() override { Initialize(); }
    void WhenEnabled() override { Initialize(); }
    void EachFrame() override;
    Ref<QeltSpriteGraphic> GraphicOf(int id) const;

    std::vector<Ref<QeltSpriteGraphic>> spriteGraphics_;
    /// The pictures that each text shows, by the id of the set and the instance id of the text.
    std::map<int, std::map<int, MeshInfo>> meshes_;
    std::vector<int> changedSets_;
};

}  // namespace Qelt::UI
