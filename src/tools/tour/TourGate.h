#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The first panel of the tour. Its buttons change the language, and show a message box with a long text, the box for a
/// lost connection, and coins that rise and fade.
class TourGate final : public TourPanel {
private:
    void OnLoad() override;

    void ChangeLanguage();
    static void MakeSpeech();
    static void ThrowCoins();
};

}  // namespace Tour
