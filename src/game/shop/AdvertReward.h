#pragma once

#include <cstdint>

/// The diamonds for an advert: so many times a day (UTC), with a cooldown between two. Whatever asks for the count
/// first starts it anew if the last advert was on another day.
namespace Game::Data::AdvertReward {

enum class Refusal { None, UsedUp, CoolingDown };

int32_t Diamonds();
int32_t PerDay();
int32_t CooldownSeconds();

int32_t LeftToday();
/// 0 once it has run out, and never more than its whole length. Midnight does not end it.
int64_t CooldownLeftMilliseconds();

Refusal Check();
/// Counts the advert, starts the cooldown and pays. False, and nothing changes, if `Check` refuses.
bool Grant();

}  // namespace Game::Data::AdvertReward
