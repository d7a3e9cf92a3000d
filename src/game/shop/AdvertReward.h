#pragma once

#include <cstdint>

/// Free diamonds for watching an advert. The number of adverts per day is limited, and a cooldown follows each advert.
namespace Game::Data::AdvertReward {

enum class Refusal { None, UsedUp, CoolingDown };

int32_t Diamonds();
int32_t PerDay();
int32_t CooldownSeconds();

int32_t LeftToday();
/// 0 if no cooldown is running. Midnight does not end a cooldown.
int64_t CooldownLeftMilliseconds();

Refusal Check();
/// Counts the advert, starts the cooldown and pays the diamonds. Returns false and does nothing if `Check` refuses or
/// no save record is loaded.
bool Grant();

}  // namespace Game::Data::AdvertReward
