/*
 * Switches the shared blurred background on while the stage is prepared and off at its exit.
 */
#include "app/stages/GSDemoLogout.h"

#include "ui/panels/WndMgr.h"

Task GSDemoLogout::Prepare() {
    UI::WndMgr::ToggleCommonBluredBackground(true);
    SetPrepared(true);
    return GSBase::Prepare();
}

Task GSDemoLogout::Exit() {
    UI::WndMgr::ToggleCommonBluredBackground(false);
    return GSBase::Exit();
}
