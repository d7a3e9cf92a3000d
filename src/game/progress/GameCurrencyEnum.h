#pragma once

/// The numbers are stored in the save record.
enum class GameCurrencyEnum { CURRENCY_GOLD = 0, CURRENCY_DIAMOND = 1 };
