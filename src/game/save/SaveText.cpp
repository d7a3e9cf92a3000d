#include "game/save/SaveText.h"

#include "protocol/codec/MessageJson.h"

namespace Game::Data {

std::string SaveText::Write(const cspb::SyncData& record) { return ProtoBuf::MessageToJson(record).ToString(); }

Result<std::optional<cspb::SyncData>> SaveText::Read(std::string_view text) {
    if (text.empty() || text == kNoRecord) return std::optional<cspb::SyncData>();
    const Result<Json> json = Json::Parse(text);
    if (!json) return Failure{json.Error()};
    if (!json->IsObject()) return Failure{"it is no object"};
    Result<cspb::SyncData> record = ProtoBuf::MessageFromJson<cspb::SyncData>(*json);
    if (!record) return Failure{record.Error()};
    return std::optional(std::move(*record));
}

}  // namespace Game::Data
