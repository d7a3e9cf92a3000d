#pragma once

#include <optional>
#include <string>

#include "base/Result.h"
#include "protocol/messages/SaveRecord.h"

/// Converts the save record to and from the JSON text that is stored on the device and on the server.
namespace Game::Data::SaveText {

/// This text and the empty text mean that there is no record.
inline constexpr const char* kNoRecord = "{}";

std::string Write(const cspb::SyncData& record);

/// Returns nothing if there is no record. A record with only default values counts as no record, because no player has
/// such a record. Ignores unknown members and cuts lists that are far too long. Does not check the values; see
/// `RepairRecord`.
Result<std::optional<cspb::SyncData>> Read(std::string_view text);

}  // namespace Game::Data::SaveText
