#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "ui/input/UIEvent.h"

namespace Game::Data {

/// The commands that developers run from the GM window.
class GMGameData {
public:
    struct GMItem {
        std::string title;
        /// Gets the entry that was tapped, and an empty event.
        Qelt::UIEvent::Listener callBack;
    };

    GMGameData();

    /// A number that is no `GameCurrencyEnum` adds nothing.
    static void RechargeMoney(int currencyEnum, int count);
    void Dispose() {}

    /// By the title of their group, in the order in which they are shown.
    OrderedMap<std::string, std::vector<GMItem>> gmInfo;
};

}  // namespace Game::Data
