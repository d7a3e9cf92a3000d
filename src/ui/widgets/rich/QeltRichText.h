#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/widgets/rich/QeltTextManager.h"
#include "ui/widgets/text/QeltText.h"

namespace Qelt::UI {

struct HrefInfo {
    int Id = 0;

    // `StartIndex` and `EndIndex` are vertex numbers. Each UTF-16 unit of the output text counts as four vertices.

    /// The first vertex of the link's "[".
    int StartIndex = 0;
    /// The last vertex of the link's "]".
    int EndIndex = 0;
    std::string Name;
    /// One box for each line that the link covers, in the text's local units. Does not include the "]".
    std::vector<Rect> Boxes;
};

/// A label with pictures and links, for texts that other players have written:
///
///     "[#1F600]"         the picture "1F600" of the picture set 0
///     "[2#wave]"         the picture "wave" of the picture set 2
///     "[-15#Alliance]"   the link "[Alliance]" with the id 15
///
/// The picture sets come from the `QeltTextManager` on the same object or above it. Without a manager, all tags are
/// shown as plain text. With a manager, a tag is shown as plain text if its picture is unknown or its id is out of
/// range. The engine's own markup is still interpreted.
class QeltRichText final : public QeltText, public ClickHandler {
public:
    using HrefClickEvent = StoredEvent<const std::string&, int>;

    static void Describe(Fields& fields);

    /// Invoked with the name and the id of the clicked link.
    HrefClickEvent OnHrefClick;

    /// Returns the text with its tags replaced by markup.
    std::string GetText() override;
    /// Replaces the tags again even if the text is the same, because the manager may have other pictures.
    void SetText(std::string text) override;
    /// Returns `input` with its tags replaced by markup. Also updates `Sprites` and `Links`.
    std::string GetOutputText(std::string_view input);
    const std::vector<SpriteTagInfo>& Sprites() const { return sprites_; }
    const std::vector<HrefInfo>& Links() const { return links_; }

    /// Clears `Sprites`. The next `GetText` fills it again.
    void ReleaseSpriteTageInfo();
    /// Clears `Links`. The next `GetText` fills it again.
    void ReleaseHrefInfos();
    /// Sends the current pictures and their positions to the manager, and removes pictures that are no longer in the
    /// text.
    void UpdateDrawSprite();

    /// Returns at most `GetRect().SizeDifference().x`, unless the text may overflow horizontally.
    float PreferredWidth() override;
    /// Returns at most `GetRect().SizeDifference().y`, unless the text may overflow vertically.
    float PreferredHeight() override;

    void WhenClicked(const PointerEvent& event) override;

private:
    void BuildMesh(UiMesh& mesh) override;
    void WhenEnabled() override;
    void FirstFrame() override { InvalidateText(); }
    void EachFrame() override;
    void WhenDisabled() override;

    void InvalidateText();
    void MapUnitsToVertices();
    /// Returns the vertices of the UTF-16 units from `begin` up to, but not including, `end`. Returns fewer vertices if
    /// the text is truncated.
    std::span<const Vertex> VerticesOf(const UiMesh& mesh, size_t begin, size_t end) const;
    void DealSpriteTagInfo(const UiMesh& mesh);
    void DealHrefInfo(const UiMesh& mesh);
    void Underline(UiMesh& mesh);

    Ref<QeltTextManager> manager_;
    /// The text from which `output_`, `sprites_` and `links_` were made.
    std::optional<std::string> input_;
    std::string output_;
    std::vector<SpriteTagInfo> sprites_;
    std::vector<HrefInfo> links_;
    /// For each UTF-16 unit of the output, the number of vertices before it. Has one more element for the end.
    std::vector<size_t> firstVertex_;
    /// The ids of the picture sets from which the manager currently draws pictures of this text.
    std::vector<int> drawnSets_;
    uint32_t placementVersion_ = 0;
};

}  // namespace Qelt::UI
