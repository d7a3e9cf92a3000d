#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/ScrollBar.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/graphics/StencilMask.h"

/// The engine's controls, under the names that templates and panels use.
namespace Qelt::UI {

class QeltButton : public Button {};
class QeltDropdown : public Dropdown {};
class QeltMask : public StencilMask {};
class QeltRawImage : public RawImage {};
class QeltRectMask2D : public RectMask {};
class QeltScrollBar : public ScrollBar {};
class QeltToggle : public Toggle {};

}  // namespace Qelt::UI
