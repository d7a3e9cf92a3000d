/*
 * Tests small scene components and helpers, from a scrolling line and a rotator to sprite and
 * material selection, debug rectangles and animation events. The tests build their objects from
 * JSON or in code, change a value or run frames, and compare the resulting position, sprite,
 * material property or pixel. Several feed in indices out of range to fix what the component keeps
 * and what it reports. Time passes only through the frame calls, so the expected positions depend
 * on the exact number of frames.
 */
#include "app/components/AnimationEventTrigger.h"
#include "app/components/AutoScroll.h"
#include "app/components/MeshMaterialGroup.h"
#include "app/components/SpriteSelector.h"
#include "app/components/TankStateController.h"
#include "app/components/ViewRectDebug.h"
#include "app/utilities/ColorText.h"
#include "app/utilities/FlagRecordDevice.h"
#include "app/utilities/LayerHelper.h"
#include "engine/graphics/assets/Material.h"
#include "net/events/EventMgr.h"
#include "tests/support/UiTest.h"

namespace {

class SceneComponentsTest : public UiTest {};

TEST_F(SceneComponentsTest, AMarqueeLeavesOnTheLeftAndReturnsFromTheRight) {
    const auto marquee = Show(R"({"components": {"UiRect": {"size": [500, 40]}, "AutoScroll": {"scrollItem": "Line"}},
        "children": [{"name": "Line", "components": {"UiRect": {"size": [200, 40]}}}]})")
                             ->GetComponent<Wn3::AutoScroll>();
    marquee->scrollItem->SetAnchoredPosition({-181, 7});
    // Sixty frames move the line from -181 to -189, about 0.13 a frame. At that rate nine more
    // would reach about -190.2, but the line is put back at 510 instead, and its height returns
    // from 7 to 0.
    RunFrames(60);
    EXPECT_THAT(marquee->scrollItem->AnchoredPosition(), IsNear(Vector2{-189, 7}));
    RunFrames(9);
    EXPECT_THAT(marquee->scrollItem->AnchoredPosition(), IsNear(Vector2{510, 0}));
}

TEST_F(SceneComponentsTest, ARotatorTurnsAroundItsOwnAxis) {
    // The yaw of 90 makes the object's forward axis point along the world's right. Sixty frames at
    // speed 90 give a quarter turn, after which forward is unchanged and right points up, so the
    // turn is about the object's own axis.
    const Ref<SceneObject> wheel = Build(R"({"rotation": [0, 90, 0], "components": {"Rotator": {"speed": 90}}})");
    RunFrames(60);
    EXPECT_LT(Distance(wheel->Right(), Vector3::Up()), 0.01f);
    EXPECT_LT(Distance(wheel->Forward(), Vector3::Right()), 0.01f);
}

TEST_F(SceneComponentsTest, ASelectorShowsTheSpriteOfAnAngleOrOfAnIndex) {
    const Ref<SpriteRenderer> renderer = AddPatch({0, 0, 1, 1}, kRed);
    const auto selector = renderer->Owner().AddComponent<Wn3::SpriteSelector>();
    for (int number = 0; number < 6; ++number)
        selector->sprites.push_back(Sprite::Create(std::to_string(number), Texture::White(), {.area = {0, 0, 1, 1}}));

    // The cases fit steps of 60 degrees counted from 180: 190 is 10 past it and gives 0, 100 is
    // 280 past it (4.67 steps) and gives 4, and -30 is 150 past it (2.5 steps) and gives 2.
    for (const auto& [yaw, shown] : {std::pair(190.0f, "0"), {100, "4"}, {-30, "2"}}) {
        selector->SetRotation(Quaternion::Euler(0, yaw, 0));
        EXPECT_EQ(renderer->sprite->Name(), shown);
    }
    // Sets the index to the value it already has. The sprite must still change from "2" to "0", so
    // an unchanged index may not be skipped.
    selector->SetIndex(selector->Index());
    EXPECT_EQ(renderer->sprite->Name(), "0");
    // With six sprites 5 is the last valid index. The sprite stays at "5" for 6 and -1, yet Index
    // reports the last value given, even an invalid one.
    for (const int index : {5, 6, -1}) selector->SetIndex(index);
    EXPECT_EQ(renderer->sprite->Name(), "5");
    EXPECT_EQ(selector->Index(), -1);
}

TEST_F(SceneComponentsTest, ATankStateAndAMaterialGroupChangeTheirRenderer) {
    const Ref<SceneObject> object =
        Build(R"({"components": {"MeshRenderer": {}, "TankStateController": {}, "MeshMaterialGroup": {}}})");
    const Ref<MeshRenderer> renderer = object->GetComponent<MeshRenderer>();
    RunFrame();
    using enum Wn3::CompleteTankState;
    // The glitter alternates between 1 and 0, so each state has to overwrite what the previous one
    // set.
    for (const auto& [state, glitter, color] : {std::tuple(CHARGING_HALF, 1, Color32{0xFF, 0x96, 0x02}),
                                                {FILLED_EMPTY, 0, {0xC4, 0, 0}},
                                                {CHARGING_FULL, 1, {0x47, 0xFF, 0x01}},
                                                {BEGIN_INACTIVE, 0, kBlack}}) {
        object->GetComponent<Wn3::TankStateController>()->SetState(state);
        EXPECT_EQ(renderer->Overrides().GetFloat("_LIGHT_GLITTER"), glitter);
        EXPECT_EQ(renderer->Overrides().GetColor("_BaseColor").ToColor32(), color);
    }

    const auto group = object->GetComponent<Wn3::MeshMaterialGroup>();
    group->materials = {Material::Create({}), Material::Create({})};
    // Only 1 is valid for two materials. Unlike the sprite selector, the group also keeps its old
    // index when it is given a bad one.
    for (const int index : {1, 2, -1}) group->SetMaterialIndex(index);
    EXPECT_EQ(group->MaterialIndex(), 1);
    EXPECT_EQ(renderer->SharedMaterial(), group->materials[1]);
}

TEST_F(SceneComponentsTest, ViewRectsAreDrawnWhileGizmosAreShown) {
    camera->Owner().SetPosition({0, 10, 0});
    camera->Owner().SetEulerAngles({90, 0, 0});
    Wn3::ViewRectDebug::Create("Rects");
    const Ref<Wn3::ViewRectDebug> rects = Wn3::ViewRectDebug::Instance();
    // The pixel lies halfway up the left edge of the rectangle set below. A frame runs first so
    // that the latest state is what gets read.
    const auto edgeInNextFrame = [&] {
        RunFrame();
        return PixelAt(100, 80);
    };
    // The half pixels put the edges through pixel centres: x runs from 100.5 to 130.5 and y from
    // 50.5 to 110.5. Pixel 115, 110 is therefore on an edge and 115, 80 is inside, where nothing
    // is filled.
    rects->SetViewRect("View", {100.5f, 50.5f, 30, 60}, Color::Red());
    EXPECT_EQ(edgeInNextFrame(), kBlack);
    Gizmo::SetShown(true);
    EXPECT_EQ(edgeInNextFrame(), kRed);
    EXPECT_EQ(PixelAt(115, 110), kRed);
    EXPECT_EQ(PixelAt(115, 80), kBlack);

    rects->ViewRects().Find("View")->enable = false;
    // The left edge stays where it was, so the sampled pixel would turn white if setting a
    // rectangle enabled it again.
    rects->SetViewRect("View", {100.5f, 50.5f, 40, 60}, Color::White());
    EXPECT_EQ(edgeInNextFrame(), kBlack);
    Wn3::ViewRectDebug::Destroy();
    RunFrame();
    EXPECT_FALSE(Wn3::ViewRectDebug::Instance());
}

TEST_F(SceneComponentsTest, EventsOfAClipAreFiredOnTheEventBus) {
    EventMgr::Initialize();
    int heard = 0;
    EventMgr::RegisterEvent(
        TEventType::BeginShowRewards, [&] { ++heard; }, "Test");
    const auto trigger = SceneObject::Create("Chest")->AddComponent<Wn3::AnimationEventTrigger>();

    // Only the first name may reach the listener. The operation is called by its name as text, so
    // its spelling must match the component's.
    for (const char* event : {"BeginShowReward", "ShowNextReward"})
        trigger->CallOperation("AnimationEventEmmit", event);
    EXPECT_EQ(heard, 1);
}

TEST_F(SceneComponentsTest, HelpersSetLayersStoreFlagsAndColourTexts) {
    const Ref<SceneObject> tree = Build(R"({"children": [{"name": "Shown"}, {"name": "Hidden", "active": false}]})");
    Wn3::LayerHelper::SetLayer(*tree, Wn3::LayerHelper::LayerUIModel());
    // The inactive child keeps layer 0, so SetLayer must pass over hidden objects.
    EXPECT_EQ(std::pair(tree->Child(0).Layer(), tree->Child(1).Layer()), std::pair(13, 0));

    Wn3::FlagRecordDevice::I().SetFlag(10'000, true);
    EXPECT_TRUE(Wn3::FlagRecordDevice::I().GetFlag(10'000));
    EXPECT_FALSE(Wn3::FlagRecordDevice::I().GetFlag(0));
    EXPECT_EQ(Wn3::ColorText::FormatColorText("abc", Wn3::ColorText::RED), "<color=#F10000FF>abc</color>");
}

}  // namespace
