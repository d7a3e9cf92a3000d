/*
 * Tests the smaller widgets through what they draw, how they react to taps and drags, and how they
 * share materials and layout. Most tests describe a small tree in JSON, act on it and then read
 * pixels, vertices, positions or active children. Materials belong to several images at once, so
 * some checks look at a second image that was not touched. The helper class Greedy exists to show
 * that layout comes to an end even if an element never settles.
 */
#include <cmath>

#include "engine/scene/Templates.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/pointer/Pointer.h"
#include "tests/support/UiTest.h"
#include "ui/widgets/QeltContainerItem.h"
#include "ui/widgets/QeltContentSizeFitter.h"
#include "ui/widgets/QeltImage.h"
#include "ui/widgets/QeltScrollRect.h"

namespace Qelt::UI {
namespace {

using WidgetsTest = UiTest;

constexpr const char* kImage =
    R"({"name": "A", "components": {"UiRect": {"size": [50, 50]}, "QeltImage": {"color": "#FF0000"}}})";

TEST_F(WidgetsTest, AnImageWithoutItsShadersIsDrawnPlainly) {
    // Replaces both shaders by text that cannot be compiled, before the image is built and asks
    // for them.
    AddContent("Shaders/Wn3/UI/Image.shader", "#pragma unreadable");
    AddContent("Shaders/Qelt/ImageGray.shader", "#pragma unreadable");
    const auto image = Build(kImage, canvas->Owner())->GetComponent<QeltImage>();
    image->SetGrey(true);
    image->SetMaskSprite(Sprite::Create(Texture::White()));
    RunFrame();
    EXPECT_EQ(image->GetMaterial(), Material::Default());
    // The default material is shared by other graphics, so the mask of this image must not be
    // stored in it.
    EXPECT_FALSE(Material::Default()->GetTexture("_Mask"));
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kRed));
}

TEST_F(WidgetsTest, ImagesShareTheMaterialOfTheirBlendTypeUntilTheyHaveOneOfTheirOwn) {
    const auto image = Show(kImage)->GetComponent<QeltImage>();
    const auto twin = Show(kImage)->GetComponent<QeltImage>();
    image->SetMaskColor(Color::Green());
    // Both images use the material of the same blend type, so a mask colour set on one appears on
    // the other. Changing the blend type then swaps the material of one image and leaves its mesh
    // alone.
    EXPECT_EQ(twin->GetMaterial()->GetColor("_MaskColor"), Color::Green());

    twin->SetBlendType(QeltImage::BlendType::Multiply);
    EXPECT_FALSE(twin->IsMeshDirty());
    twin->SetBlendType(QeltImage::BlendType::Overlay);
    EXPECT_TRUE(twin->GetMaterial()->IsKeywordOn("OVERLAY"));
    EXPECT_FALSE(image->GetMaterial()->IsKeywordOn("OVERLAY"));

    twin->SetGrey(true);
    RunFrame();
    // Grey is the brightness of red: 0.299 * 255 is about 76.
    EXPECT_THAT(PixelAt(200, 200), LooksLike(Color32{76, 76, 76}));
    // The copy is made while the original is grey, so it must be able to leave that state without
    // having entered it through SetGrey itself.
    const auto copy = Templates::Copy(twin->Owner())->GetComponent<QeltImage>();
    for (const auto& grey : {twin, copy}) {
        grey->SetGrey(false);
        EXPECT_EQ(grey->GetMaterial(), Material::Default());
    }
}

TEST_F(WidgetsTest, AnOutlineDrawsEightCopiesBehindItsGraphic) {
    const auto object = Show(R"({"name": "A", "components": {"UiRect": {}, "Image": {"color": "#FF000080"},
                                 "QeltOutline": {"color": "#0000FF80", "distance": [2, 3]}}})");
    const std::span<const Vertex> vertices = At<Image>("A")->Mesh().Vertices();
    // Nine quads of two triangles with three vertices each: 9 * 6 = 54. The original comes last
    // and is therefore drawn over its copies.
    ASSERT_EQ(vertices.size(), 54u);
    const Vector2 offsets[] = {{2, 3}, {2, -3}, {-2, 3}, {-2, -3}, {-2, 0}, {2, 0}, {0, -3}, {0, 3}, {0, 0}};
    for (size_t block = 0; block < 9; ++block) {
        EXPECT_THAT(vertices[block * 6].position, IsNear(offsets[block]));
        // The alpha of a copy is the product of both colours: 128 * 128 / 255 is about 64, or
        // 0x40.
        EXPECT_EQ(vertices[block * 6].color.ToHex(), block < 8 ? "0000FF40" : "FF000080");
    }

    object->GetComponent(*ObjectType::Find("QeltOutline"))->SetEnabled(false);
    RunFrame();
    EXPECT_EQ(At<Image>("A")->Mesh().Vertices().size(), 4u);
}

// The item starts switched off, which hides Minus although the JSON leaves it active. A tap shows
// Body and swaps Plus for Minus. After Minus is removed it keeps its last state, so the second tap
// leaves it visible next to Plus.
TEST_F(WidgetsTest, AContainerItemTogglesItsChildrenExceptRemovedOnes) {
    const auto item =
        Show(R"({"name": "Item", "components": {"UiRect": {"size": [50, 50]}, "Image": {}, "EventTriggerListener": {},
        "QeltContainerItem": {"ControlChilds": ["Body"], "ControlChildsOn": ["Minus"], "ControlChildsOff": ["Plus"]}},
        "children": [{"name": "Body", "active": false, "components": {"UiRect": {}}},
                     {"name": "Minus", "components": {"UiRect": {}}}, {"name": "Plus", "components": {"UiRect": {}}}]})");
    const auto shown = [&] {
        std::string names;
        for (const auto& child : item->Children()) names += child->IsActiveItself() ? child->Name() : "";
        return names;
    };
    EXPECT_EQ(shown(), "Plus");
    Tap(item);
    EXPECT_EQ(shown(), "BodyMinus");
    At<QeltContainerItem>("Item")->RemoveControlChild(item->Find("Minus"));
    Tap(item);
    EXPECT_EQ(shown(), "MinusPlus");
    EXPECT_EQ(log.Count("remove item is not exist in list"), 1);
}

TEST_F(WidgetsTest, AnInnerListSharesItsDragsOnlyIfConfigured) {
    Show(
        R"({"name": "Pages", "components": {"QeltScrollRect": {"content": "Content", "horizontal": true, "vertical": false,
        "ends": "Free", "glide": 0}}, "children": [{"name": "Content", "components": {"UiRect": {"size": [400, 400]},
        "Image": {}, "QeltScrollRect": {"content": "Rows", "ends": "Free", "glide": 0}},
        "children": [{"name": "Rows", "components": {"UiRect": {}}}]}]})");
    const auto inner = At<QeltScrollRect>("Pages/Content");
    int ends = 0;
    inner->onEndDrag = [&](const PointerEvent&) { ++ends; };
    // The diagonal drag begins after the threshold.
    const float dragged = 100 - Pointer::kDragThreshold / std::sqrt(2.0f);
    // The inner list moves vertically and drops the horizontal part of the drag, and the outer one
    // stays where it is. With ends set to Free and glide to 0, nothing moves the content after the
    // release.
    Drag({100, 100}, {200, 200});
    EXPECT_THAT(inner->content->AnchoredPosition(), IsNear(Vector2{0, dragged}));
    EXPECT_THAT(inner->GetRect().AnchoredPosition(), IsNear(Vector2{}));

    // Now the outer list gets the drag as well and takes its horizontal part, while the inner one
    // adds the same vertical distance a second time.
    inner->handleDrag = false;
    Drag({100, 100}, {200, 200});
    EXPECT_THAT(inner->content->AnchoredPosition(), IsNear(Vector2{0, 2 * dragged}));
    EXPECT_THAT(inner->GetRect().AnchoredPosition(), IsNear(Vector2{dragged, 0}));
    EXPECT_EQ(ends, 2);
}

/// Requests more space at each call, so that the layout never becomes stable.
class Greedy : public Component, public LayoutElement {
public:
    // The result grows with every call, so asked is also the number of measurements, which the
    // test uses to see whether layout is still running.
    SizeRequest Measure(int) override { return {.preferred = ++asked}; }
    int LayoutPriority() const override { return 9; }

    float asked = 0;
};

TEST_F(WidgetsTest, TheFitterUpdatesItsParentAtOnceAndLayoutAlwaysEnds) {
    Show(R"({"name": "Row", "components": {"LineLayout": {}}, "children": [
        {"name": "Label", "components": {"QeltContentSizeFitter": {"width": "Preferred"}, "LayoutSize": {"preferred": [40, 0]}}},
        {"name": "Icon", "components": {"UiRect": {}}}]})");
    At<LayoutSize>("Row/Label")->preferred.x = 70;
    // No frame runs before the check, so the fitter itself must make the row move the icon. It
    // ends at x 270, the new label width of 70 to the right of the middle at 200.
    At<SizeFitter>("Row/Label")->ArrangeSelf(0);
    EXPECT_THAT(At<UiRect>("Row/Icon")->Owner().Position(), IsNear(Vector2{270, 200}));

    const auto greedy = At<UiRect>("Row/Label")->Owner().AddComponent<Greedy>();
    At<UiRect>("Row/Label")->SetSize(0, 500);
    RunFrames(2);
    // Two frames later the count must be the same: layout has to give up after a limited number of
    // passes and must not start again in each frame.
    const float asked = greedy->asked;
    RunFrames(2);
    EXPECT_EQ(greedy->asked, asked);
}

// Each tap turns the arrow by half a turn, so the second tap has to bring it back to its first
// direction.
TEST_F(WidgetsTest, TheGiftButtonFlipsItsArrowAtEveryClick) {
    const auto button = Show(R"({"name": "Gift", "children": [{"name": "IconArrow"}],
        "components": {"UiRect": {"size": [50, 50]}, "Image": {}, "QeltButton": {}, "BtnGiftController": {}}})");
    Tap(button);
    EXPECT_THAT(button->Find("IconArrow")->Up(), IsNear(Vector2::Down()));
    Tap(button);
    EXPECT_THAT(button->Find("IconArrow")->Up(), IsNear(Vector2::Up()));
}

}  // namespace
}  // namespace Qelt::UI
