#pragma once

#include <optional>
#include <string>

#include "base/Result.h"
#include "protocol/messages/SaveRecord.h"

/// The save record as the JSON text that is stored on the device and travels to and from the server.
namespace Game::Data::SaveText {

/// Like the empty text, it says that there is no record.
inline constexpr const char* kNoRecord = "{}";

std::string Write(const cspb::SyncData& record);

/// Nothing for a text that says there is no record, or that has nothing in it: every player has something. Unknown
/// members are skipped, missing ones keep their defaults, and a list of absurd length is cut short. The values are not
/// checked here.
Result<std::optional<cspb::SyncData>> Read(std::string_view text);

}  // namespace Game::Data::SaveText
