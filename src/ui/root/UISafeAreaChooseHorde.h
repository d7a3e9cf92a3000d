#pragma once

#include "ui/root/UISafeArea.h"

namespace Qelt {

/// A safe area that also moves a marker by its right-hand inset.
class UISafeAreaChooseHorde : public UISafeArea {
public:
    static void Describe(Fields& fields);

    /// May be empty.
    Ref<UiRect> rectTest;

protected:
    Rect ApplySafeArea(Rect area) override;
};

}  // namespace Qelt
