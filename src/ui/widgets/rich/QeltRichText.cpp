#include "ui/widgets/rich/QeltRichText.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/ui/pointer/PointerSystem.h"
#include "ui/widgets/rich/Utility.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltRichText);

namespace {

constexpr Color32 kLinkColor{0, 255, 0};
constexpr float kUnderlineShare = 0.2f;

/// A tag "[ID#NAME]". The name ends at the next "]" and has at least one character.
struct BracketTag {
    size_t begin;
    size_t end;
    /// 0 if the tag has no id. Empty if the id does not fit an `int` or is the lowest `int`.
    std::optional<int> id;
    std::string_view name;
};

/// Finds the next tag. If each call passes the end of the previous tag as `from`, all calls together take linear time.
std::optional<BracketTag> FindTag(std::string_view text, size_t from) {
    for (size_t begin = text.find('[', from); begin != text.npos; begin = text.find('[', begin + 1)) {
        const size_t digits = begin + 1 + text.substr(begin + 1).starts_with('-');
        const size_t hash = text.find_first_not_of("0123456789", digits);
        if (hash == text.npos || text[hash] != '#') continue;
        const size_t close = text.find(']', hash + 2);
        if (close == text.npos) break;

        std::optional<int> id =
            hash == digits ? 0 : Strings::ParseNumber<int>(text.substr(begin + 1, hash - begin - 1));
        if (id == std::numeric_limits<int>::min()) id.reset();
        return BracketTag{begin, close + 1, id, text.substr(hash + 1, close - hash - 1)};
    }
    return std::nullopt;
}

SpriteTagInfo RecordOf(const SpriteInforGroup& group, int id, int index) {
    SpriteTagInfo sprite{.Index = index,
                         .Id = id,
                         .Tag = group.Tag,
                         .Size = {group.Size * group.Width, group.Size},
                         .XOffset = Maths::TruncateToInt(group.Width * static_cast<float>(group.XOffset)),
                         .YOffset = Maths::TruncateToInt(group.Width * static_cast<float>(group.YOffset))};
    const std::vector<Vector2>& corners = group.ListSpriteInfor.front().Uv;
    std::copy_n(corners.begin(), std::min(corners.size(), sprite.UVs.size()), sprite.UVs.begin());
    return sprite;
}

Rect BoxAround(std::span<const Vertex> vertices) {
    Vector2 min = vertices.front().position.XY();
    Vector2 max = min;
    for (const Vertex& vertex : vertices) {
        min = Min(min, vertex.position.XY());
        max = Max(max, vertex.position.XY());
    }
    return Rect::FromMinMax(min, max);
}

Immortal<TextGenerator> gUnderlineSource;

}  // namespace

void QeltRichText::Describe(Fields& fields) {
    QeltText::Describe(fields);
    fields.Field("OnHrefClick", &QeltRichText::OnHrefClick);
}

std::string QeltRichText::GetText() {
    if (std::string input = QeltText::GetText(); input != input_) {
        output_ = GetOutputText(input);
        input_ = std::move(input);
    }
    return output_;
}

void QeltRichText::SetText(std::string text) {
    QeltText::SetText(std::move(text));
    InvalidateText();
}

std::string QeltRichText::GetOutputText(std::string_view input) {
    ReleaseSpriteTageInfo();
    ReleaseHrefInfos();
    if (!manager_) manager_ = Owner().GetComponentAbove<QeltTextManager>();
    const std::string text = Utf::ReplaceMalformed(input);
    if (!manager_) return text;

    std::string output;
    int index = 0;
    const auto append = [&](std::string_view piece) {
        output += piece;
        index += 4 * static_cast<int>(Utf::Length(piece));
    };
    size_t copied = 0;
    for (auto tag = FindTag(text, 0); tag; tag = FindTag(text, tag->end)) {
        const bool isLink = tag->id && *tag->id < 0;
        const SpriteInforGroup* picture = tag->id && !isLink ? manager_->Find(*tag->id, tag->name) : nullptr;
        if (!isLink && !picture) continue;

        append(std::string_view(text).substr(copied, tag->begin - copied));
        copied = tag->end;
        if (picture) {
            sprites_.push_back(RecordOf(*picture, *tag->id, index));
            append(Format("<quad size={0} width={1} />", picture->Size, picture->Width));
        } else {
            append("<color=#00ff00ff>");
            HrefInfo& link = links_.emplace_back(-*tag->id, index, 0, std::string(tag->name));
            append("[" + link.Name + "]");
            link.EndIndex = index - 1;
            append("</color>");
        }
    }
    return output.append(text, copied);
}

void QeltRichText::ReleaseSpriteTageInfo() {
    sprites_.clear();
    input_.reset();
}

void QeltRichText::ReleaseHrefInfos() {
    links_.clear();
    input_.reset();
}

void QeltRichText::InvalidateText() {
    input_.reset();
    MarkTextDirty();
}

float QeltRichText::PreferredWidth() {
    const float wanted = QeltText::PreferredWidth();
    const bool overflows = GetHorizontalOverflow() == HorizontalOverflow::Overflow;
    return overflows ? wanted : std::min(wanted, GetRect().SizeDifference().x);
}

float QeltRichText::PreferredHeight() {
    const float wanted = QeltText::PreferredHeight();
    const bool overflows = GetVerticalOverflow() == VerticalOverflow::Overflow;
    return overflows ? wanted : std::min(wanted, GetRect().SizeDifference().y);
}

void QeltRichText::BuildMesh(UiMesh& mesh) {
    if (!GetFont()) return;
    QeltText::BuildMesh(mesh);
    placementVersion_ = Owner().PlacementVersion();
    if (!sprites_.empty() || !links_.empty()) MapUnitsToVertices();
    DealSpriteTagInfo(mesh);
    DealHrefInfo(mesh);
    if (!links_.empty()) Underline(mesh);
    UpdateDrawSprite();
}

void QeltRichText::MapUnitsToVertices() {
    const std::u16string units = Utf::ToUtf16(output_);
    const std::span<const CharacterRecord> records = MeshGenerator().Characters();
    firstVertex_.assign(1, 0);
    for (size_t unit = 0; unit < std::min(units.size(), records.size()); ++unit) {
        const bool hasQuad = records[unit].advance != 0 && units[unit] != ' ';
        firstVertex_.push_back(firstVertex_.back() + (hasQuad ? 4 : 0));
    }
}

std::span<const Vertex> QeltRichText::VerticesOf(const UiMesh& mesh, size_t begin, size_t end) const {
    const auto vertexOf = [&](size_t unit) {
        return std::min(firstVertex_[std::min(unit, firstVertex_.size() - 1)], mesh.Vertices().size());
    };
    return mesh.Vertices().subspan(vertexOf(begin), vertexOf(end) - vertexOf(begin));
}

void QeltRichText::DealSpriteTagInfo(const UiMesh& mesh) {
    for (SpriteTagInfo& sprite : sprites_) {
        sprite.Pos.reset();
        const std::span<const Vertex> quad = VerticesOf(mesh, sprite.Index / 4, sprite.Index / 4 + 1);
        if (quad.empty()) continue;
        const Vector3 offset = Vector3::FromXY(Vector2(sprite.XOffset, sprite.YOffset));
        std::ranges::transform(quad, sprite.Pos.emplace().begin(), [&](const Vertex& corner) {
            return Utility::TransformPoint2World(Owner(), corner.position) + offset;
        });
    }
}

void QeltRichText::DealHrefInfo(const UiMesh& mesh) {
    const std::span<const LineRecord> lines = MeshGenerator().Lines();
    for (HrefInfo& link : links_) {
        link.Boxes.clear();
        const size_t begin = link.StartIndex / 4;
        const size_t end = link.EndIndex / 4;
        auto line = std::ranges::upper_bound(lines, begin, {}, &LineRecord::end);
        for (; line != lines.end() && line->begin < end; ++line) {
            const auto letters = VerticesOf(mesh, std::max(begin, line->begin), std::min(end, line->end));
            if (!letters.empty()) link.Boxes.push_back(BoxAround(letters));
        }
    }
}

void QeltRichText::Underline(UiMesh& mesh) {
    TextGenerator& underscore = *gUnderlineSource;
    DeferAtlasEvents(true);
    underscore.Generate("_", GenerationSettings(GetRect().Size()));
    DeferAtlasEvents(false);
    if (underscore.Vertices().size() < 4) return;

    // Draws the underline as a stretched "_". Uses only the middle of this glyph, because the soft ends of the glyph
    // would be stretched, too.
    const Rect glyph = Rect::FromMinMax(underscore.Vertices()[3].uv, underscore.Vertices()[1].uv);
    const Rect middle{glyph.Center().x, glyph.y, 0, glyph.height};
    const float thickness = kUnderlineShare * static_cast<float>(FontSize());
    for (const HrefInfo& link : links_) {
        for (const Rect& box : link.Boxes) mesh.AddRect({box.x, box.y, box.width, thickness}, kLinkColor, middle);
    }
}

void QeltRichText::UpdateDrawSprite() {
    if (!manager_) return;
    for (const SpriteTagInfo& sprite : sprites_) {
        if (std::ranges::count(drawnSets_, sprite.Id) == 0) drawnSets_.push_back(sprite.Id);
    }
    for (const int id : drawnSets_) manager_->UpdateTextInfo(*this, id, sprites_);
    std::erase_if(drawnSets_, [&](int id) { return std::ranges::count(sprites_, id, &SpriteTagInfo::Id) == 0; });
}

void QeltRichText::WhenClicked(const PointerEvent& event) {
    const std::optional<Vector2> point = GetRect().ScreenToLocal(event.position, event.pressCamera);
    if (!point) return;
    const auto clicked = std::ranges::find_if(links_, [&](const HrefInfo& link) {
        return std::ranges::any_of(link.Boxes, [&](const Rect& box) { return box.Contains(*point); });
    });
    // Copies the name, because a callback may change the text and thereby destroy the links.
    if (clicked != links_.end()) OnHrefClick.Invoke(std::string(clicked->Name), clicked->Id);
}

void QeltRichText::WhenEnabled() {
    QeltText::WhenEnabled();
    SetRichText(true);
    SetAlignByInk(true);
    InvalidateText();
}

void QeltRichText::EachFrame() {
    if (!sprites_.empty() && placementVersion_ != Owner().PlacementVersion()) MarkMeshDirty();
}

void QeltRichText::WhenDisabled() {
    QeltText::WhenDisabled();
    PointerSystem::CancelPressOn(Owner());
    ReleaseSpriteTageInfo();
    ReleaseHrefInfos();
    UpdateDrawSprite();
}

}  // namespace Qelt::UI
