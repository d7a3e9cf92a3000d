#pragma once

#include "tools/tour/TourPanel.h"

namespace Tour {

/// The first panel: the language, the general message box at length, the lost link, and coins.
class TourGate final : public TourPanel {
private:
    void OnLoad() override;

    void ChangeLanguage();
    static void MakeSpeech();
    static void ThrowCoins();
};

}  // namespace Tour
