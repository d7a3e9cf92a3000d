// Apart from the manager, because it knows the panels of every screen.

#include "ui/panels/WndMgr.h"

namespace UI {

void WndMgr::PreLoadUI() {}

}  // namespace UI
