#include "ui/root/QeltUIMaskLayer.h"

#include "engine/platform/Screen.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/QeltImage.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltUIMaskLayer);

namespace {

constexpr int kLeastWidth = 1920;
constexpr int kLeastHeight = 1080;

/// The smallest size that has the screen's aspect ratio and is at least `kLeastWidth` by `kLeastHeight`. Uses integers,
/// because rounding errors would turn 2340 into 2339.
Vector2 CoveringSize(int screenWidth, int screenHeight) {
    return {static_cast<float>(std::max(kLeastWidth, kLeastHeight * screenWidth / screenHeight)),
            static_cast<float>(std::max(kLeastHeight, kLeastWidth * screenHeight / screenWidth))};
}

}  // namespace

void QeltUIMaskLayer::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("mBlockClick", &QeltUIMaskLayer::blockClick_);
    fields.Field("BlockDrag", &QeltUIMaskLayer::BlockDrag);
}

void QeltUIMaskLayer::SetBlockClick(bool block) {
    blockClick_ = block;
    Owner().GetComponent<QeltImage>()->hitTarget = block;
}

void QeltUIMaskLayer::UpdateBlocking(Vector2 position) {
    if (JudgePostionDrag) BlockDrag = JudgePostionDrag(position);
    if (JudgePostionClick) blockClick_ = JudgePostionClick(position);
}

void QeltUIMaskLayer::AddRequiredComponents(SceneObject& owner) {
    owner.GetOrAddComponent<QeltImage>();
    owner.GetOrAddComponent<EventTriggerListener>();
}

void QeltUIMaskLayer::FirstFrame() {
    if (Screen::Width() > 0 && Screen::Height() > 0) {
        const Ref<UiRect> panel = GetRect().ParentRect();
        const Vector2 room = panel ? panel->Size() : Vector2::Zero();
        // In a wide window, the canvas can be larger than `CoveringSize`.
        const Vector2 size = Max(room, CoveringSize(Screen::Width(), Screen::Height()));
        GetRect().SetAnchors(Anchors::Stretch());
        GetRect().SetSizeDifference(size - room);
    }
    Owner().GetComponent<QeltImage>()->SetColor(Color::White().WithAlpha(0));
    Owner().SetAsFirstSibling();
}

}  // namespace Qelt::UI
