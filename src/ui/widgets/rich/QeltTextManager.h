#pragma once

#include <array>
#include <map>
#include <span>

#include "ui/widgets/rich/QeltSpriteGraphic.h"

namespace Qelt::UI {

/// A picture within a text.
struct SpriteTagInfo {
    /// Four times the place of its tag in the text's output, in UTF-16 units.
    int Index = 0;
    int Id = 0;
    std::string Tag;
    Vector2 Size;
    /// In the world; nothing while its place in the text is cut off.
    std::optional<std::array<Vector3, 4>> Pos;
    std::array<Vector2, 4> UVs;
    int XOffset = 0;
    int YOffset = 0;
};

/// Stands above rich texts. It tells them which pictures there are, and has those that they show drawn by one graphic
/// for each set, from the next frame on.
class QeltTextManager final : public Component {
public:
    static void Describe(Fields& fields);

    /// By the set's id and the picture's name. Of equal ids and names the first counts; a picture needs a frame.
    std::map<int, std::map<std::string, SpriteInforGroup, std::less<>>> IndexSpriteInfo;

    /// Adds the sets that are not known yet.
    void Initialize();
    /// Null for a picture that is not known.
    const SpriteInforGroup* Find(int id, std::string_view name) const;
    /// What `text` shows of the set `id` is now those of `tags` that belong to it.
    void UpdateTextInfo(const Graphic& text, int id, std::span<const SpriteTagInfo> tags);

private:
    void WhenCreated() override { Initialize(); }
    void WhenEnabled() override { Initialize(); }
    void EachFrame() override;
    Ref<QeltSpriteGraphic> GraphicOf(int id) const;

    std::vector<Ref<QeltSpriteGraphic>> spriteGraphics_;
    /// By the set's id and the text's instance id.
    std::map<int, std::map<int, MeshInfo>> meshes_;
    std::vector<int> changedSets_;
};

}  // namespace Qelt::UI
