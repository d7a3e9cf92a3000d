#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/widgets/rich/QeltTextManager.h"
#include "ui/widgets/text/QeltText.h"

namespace Qelt::UI {

/// A link within a text.
struct HrefInfo {
    int Id = 0;
    /// Four times the place of the link's "[" in the text's output.
    int StartIndex = 0;
    /// Four times the place of the link's "]" in the text's output, plus 3.
    int EndIndex = 0;
    std::string Name;
    /// One for each line that the link covers, in the text's own units; without the "]".
    std::vector<Rect> Boxes;
};

/// A label with pictures and links, made for the texts of other players:
///
///     "[#1F600]", "[2#wave]"   a picture of set 0, of set 2
///     "[-15#Alliance]"         the link "[Alliance]" with the id 15
///
/// It needs a `QeltTextManager` at or above its object. Without one, and where a picture is unknown or an id does not
/// fit 32 bits, a tag stays as it was written. The engine's own markup passes through.
class QeltRichText final : public QeltText, public ClickHandler {
public:
    using HrefClickEvent = StoredEvent<const std::string&, int>;

    static void Describe(Fields& fields);

    /// Raised with the link's name and id.
    HrefClickEvent OnHrefClick;

    /// The output for the present input.
    std::string GetText() override;
    /// Looks for pictures anew, also in the same text.
    void SetText(std::string text) override;
    /// Turns the tags into the engine's markup, and makes their records those of this text.
    std::string GetOutputText(std::string_view input);
    const std::vector<SpriteTagInfo>& Sprites() const { return sprites_; }
    const std::vector<HrefInfo>& Links() const { return links_; }

    /// Forgets the records of the pictures, until the text is next read.
    void ReleaseSpriteTageInfo();
    /// Forgets the records of the links, until the text is next read.
    void ReleaseHrefInfos();
    /// Hands the manager the pictures as they were last placed, and takes back those that are gone.
    void UpdateDrawSprite();

    /// Never more than the rect has, unless the text may overflow.
    float PreferredWidth() override;
    /// Never more than the rect has, unless the text may overflow.
    float PreferredHeight() override;

    void WhenClicked(const PointerEvent& event) override;

private:
    void BuildMesh(UiMesh& mesh) override;
    void WhenEnabled() override;
    void FirstFrame() override { ParseAnew(); }
    void EachFrame() override;
    void WhenDisabled() override;

    void ParseAnew();
    void MapUnitsToVertices();
    /// The vertices of the units from `begin` to before `end`, as far as the mesh has them.
    std::span<const Vertex> VerticesOf(const UiMesh& mesh, size_t begin, size_t end) const;
    void DealSpriteTagInfo(const UiMesh& mesh);
    void DealHrefInfo(const UiMesh& mesh);
    void Underline(UiMesh& mesh);

    Ref<QeltTextManager> manager_;
    /// What `output_` and the records were made from.
    std::optional<std::string> input_;
    std::string output_;
    std::vector<SpriteTagInfo> sprites_;
    std::vector<HrefInfo> links_;
    /// For each UTF-16 unit of the output and its end, how many vertices come before it.
    std::vector<size_t> firstVertex_;
    /// The sets in which the manager has pictures of this text.
    std::vector<int> drawnSets_;
    uint32_t placementVersion_ = 0;
};

}  // namespace Qelt::UI
