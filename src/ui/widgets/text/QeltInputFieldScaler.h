#pragma once

#include "engine/text/TextGenerator.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/layout/LayoutElement.h"

class InputField;
class Text;

namespace Qelt::UI {

/// Makes the input field of its object grow with the text. Inside a scroll view the field's lower edge stays in place,
/// so that the newest line is in view.
class QeltInputFieldScaler : public UiComponent, public LayoutElement {
public:
    static void Describe(Fields& fields);

    /// Forced on the text and the placeholder.
    int fontSize = 50;
    /// The field wraps and grows downwards; otherwise it has one line and grows sideways.
    bool fixedWidth = true;
    bool keepInitWidthSize = true;
    int priority = 1;

    TextSettings GetTextGenerationSettings(Vector2 extents);

    LayoutWish Measure(int axis) override;
    int LayoutPriority() const override { return priority; }

protected:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void FollowText(const std::string& text);
    void TakePreferredSize(int axis);
    float PreferredWidth();
    float TextHeight(float width);
    float ViewHeight();
    /// Measured at its first use.
    float OffsetHeight();
    /// Measured at its first use.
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
