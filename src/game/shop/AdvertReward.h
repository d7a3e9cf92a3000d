#pragma once

#include <cstdint>

/// Free diamonds for watching an advert: a limited number per day (UTC), with a cooldown after each. The first check on
/// a new day resets the count of adverts.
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
