/*
 * Turns a save record into JSON text and back. Reading gives a failure with its reason, nothing if
 * there is no record, or a record whose three lists hold at most 300 entries each.
 */
#include "game/save/SaveText.h"

#include "protocol/codec/MessageJson.h"

namespace Game::Data {
namespace {

/// A real record has less than 4,000 bytes, and lists of up to about 50 entries.
constexpr size_t kLongestText = 1 << 20;
constexpr size_t kLongestList = 300;

template <class Entry>
void Truncate(std::vector<Entry>& list) {
    if (list.size() <= kLongestList) return;
    list.resize(kLongestList);
    list.shrink_to_fit();
}

}  // namespace

std::string SaveText::Write(const cspb::SyncData& record) { return ProtoBuf::MessageToJson(record).ToString(); }

Result<std::optional<cspb::SyncData>> SaveText::Read(std::string_view text) {
    if (text.empty() || text == kNoRecord) return std::optional<cspb::SyncData>();
    // Checked before parsing, so an oversized text costs no parsing.
    if (text.size() > kLongestText) return Failure{"it is longer than a megabyte"};
    const Result<Json> json = Json::Parse(text);
    if (!json) return Failure{json.Error()};
    if (!json->IsObject()) return Failure{"it is no object"};
    Result<cspb::SyncData> record = ProtoBuf::MessageFromJson<cspb::SyncData>(*json);
    if (!record) return Failure{record.Error()};
    Truncate(record->Formation);
    Truncate(record->FormationBag);
    Truncate(record->Flushcard);
    // Catches what the comparison with `kNoRecord` misses: the text "{ }" differs from it, but
    // still parses to a record of default values.
    if (*record == cspb::SyncData()) return std::optional<cspb::SyncData>();
    return std::optional(std::move(*record));
}

}  // namespace Game::Data
