/*
 * Looks up the object's rect on first use and keeps it.
 */
#include "engine/ui/UiComponent.h"

UiRect& UiComponent::GetRect() {
    if (!rect_) rect_ = Owner().GetComponent<UiRect>();
    return *rect_;
}
