#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "ui/input/UIEvent.h"

namespace Game::Data {

/// The cheat commands for developers, such as adding gold. `UIGmWindow` lists them.
class GMGameData {
public:
    struct GMItem {
        std::string title;
        /// Called with the tapped list entry and an empty event.
        Qelt::UIEvent::Listener callBack;
    };

    GMGameData();

    /// Adds gold or diamonds. Adds nothing if `currencyEnum` is not a `GameCurrencyEnum`.
    static void RechargeMoney(int currencyEnum, int count);
    void Dispose() {}

    /// The commands by group title, in display order.
    OrderedMap<std::string, std::vector<GMItem>> gmInfo;
};

}  // namespace Game::Data
