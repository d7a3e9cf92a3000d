#pragma once

#include "ui/root/UISafeArea.h"

namespace Qelt {

/// A safe area that also moves `rectTest` by the inset on the right.
class UISafeAreaChooseHorde : public UISafeArea {
public:
    static void Describe(Fields& fields);

    /// May be null.
    Ref<UiRect> rectTest;

protected:
    Rect ApplySafeArea(Rect area) override;
};

}  // namespace Qelt
