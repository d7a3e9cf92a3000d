#pragma once

#include "engine/text/TextGenerator.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/layout/LayoutElement.h"

class InputField;
class Text;

namespace Qelt::UI {

/// Resizes the input field on its object to fit the text. Inside a scroll view, the lower edge of the field keeps its
/// position, so that the last line stays visible.
class QeltInputFieldScaler : public UiComponent, public LayoutElement {
public:
    static void Describe(Fields& fields);

    /// The font size of the text and the placeholder.
    int fontSize = 50;
    /// If true, the text wraps and the field grows in height. Otherwise the field has one line and grows in width.
    bool fixedWidth = true;
    bool keepInitWidthSize = true;
    int priority = 1;

    TextSettings GetTextGenerationSettings(Vector2 extents);

    SizeRequest Measure(int axis) override;
    int LayoutPriority() const override { return priority; }

protected:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void FollowText(const std::string& text);
    void ApplyPreferredSize(int axis);
    float PreferredWidth();
    float TextHeight(float width);
    float ViewHeight();
    float OffsetHeight();
    float OffsetTextComponentLeftRingt();

    Ref<InputField> inputField_;
    Ref<Text> textComponent_;
    Ref<UiRect> scrollRect_;
    Vector3 initLocalPosition_;
    Vector2 originalSize_;
    float offsetHeight_ = 0;
    float offsetLeftRight_ = 0;
    TextGenerator generatorForLayout_;
};

}  // namespace Qelt::UI
