#pragma once

#include "ui/root/UISafeArea.h"

namespace Qelt {

/// A safe area that also sets the anchored position of `rectTest`: x to the width of the inset on the right, y to 0.
class UISafeAreaChooseHorde : public UISafeArea {
public:
    static void Describe(Fields& fields);

    /// May be null.
    Ref<UiRect> rectTest;

protected:
    Rect ApplySafeArea(Rect area) override;
};

}  // namespace Qelt
