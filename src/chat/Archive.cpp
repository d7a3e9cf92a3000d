#include "base/Format.h"
#include "chat/ChatImplement.h"
#include "chat/ChatState.h"
#include "chat/stanzas/MamElements.h"
#include "chat/stanzas/MamExtensions.h"

namespace Qelt::Chat {
namespace {

constexpr std::string_view kQueryIDPrefix = "queryID";

/// Returns false if the message may be forged: any user can send a message that looks like a query result. A real
/// result comes from the address of an archive, which has no resource (the part after "/"). Users cannot send from such
/// an address, because the server adds a resource. The archive of the logged-in user is trusted for all conversations.
/// The archive of a room is trusted only for that room.
bool IsAuthentic(const XmlElement& wrapper, const ArchiveQuery& query, const ChatMessage& message) {
    const OptionalText archive = wrapper.Attribute("from");
    if (!archive || IsOwnAddress(archive)) return true;
    const OptionalText& partner = IsOwnAddress(message.from) ? message.to : message.from;
    const std::string asked = Stanza::Bare(query.with);
    return Stanza::IsSameAddress(*archive, asked) && Stanza::IsSameAddress(partner.value_or(""), asked);
}

}  // namespace

std::string ChatImplement::NextQueryID() { return Format("{0}{1}", kQueryIDPrefix, ++gChat->queryIDCounter); }

void ChatImplement::QueryHistory(const std::string& with, const auto& place, bool afterPlace, int count) {
    XmppClient* client = Client();
    if (!client) return;
    const std::string queryID = NextQueryID();
    ThisLogin().allHistoryMessage[queryID] = {.with = with, .count = count};
    const std::string stanzaID = ExpectAnswer(CallbackName::OnGetHistoryMessage, [queryID](const XmlElement& answer) {
        OnGetHistoryMessageOver(answer, queryID);
    });
    MamExtensions::QueryArchive(*client, with, place, afterPlace, count, queryID, stanzaID);
}

void ChatImplement::GetHistoryMessage(const std::string& with, DateTime timeStamp, bool afterTimeStamp, int count) {
    QueryHistory(with, timeStamp, afterTimeStamp, count);
}

void ChatImplement::GetHistoryMessage(const std::string& with, const std::string& messageID, bool afterThisMessage,
                                      int count) {
    QueryHistory(with, messageID, afterThisMessage, count);
}

bool ChatImplement::IsHistoryMessage(const XmlElement& message) {
    return Stanza::Find(&message, "result", Mam::kNamespace) != nullptr;
}

std::optional<ChatMessage> ChatImplement::OnReceiveHistoryMessage(const XmlElement& message) {
    const Mam::Result result = Mam::Result::In(message).value();
    const auto query = ThisLogin().allHistoryMessage.find(result.queryid.value_or(""));
    if (query == ThisLogin().allHistoryMessage.end() || !result.message || !result.stamp) return std::nullopt;
    // Ignore messages beyond the requested number, because they could fill the memory.
    if (std::ssize(query->second.messages) >= query->second.count) return std::nullopt;

    std::optional<ChatMessage> record = ReadMessage(*result.message, result.stamp->ticks);
    if (!record || !IsAuthentic(message, query->second, *record)) return std::nullopt;
    record->historyId = result.ID;
    RecordHistoryMessage(query->first, *record);
    return record;
}

void ChatImplement::RecordHistoryMessage(const std::string& queryID, const ChatMessage& message) {
    ThisLogin().allHistoryMessage.at(queryID).messages.push_back(message);
}

void ChatImplement::OnGetHistoryMessageOver(const XmlElement& answer, const std::string& queryID) {
    const ArchiveQuery query = std::move(ThisLogin().allHistoryMessage.extract(queryID).mapped());
    const bool failed = Stanza::IsError(answer);
    const std::string error = failed ? Stanza::ErrorText(answer).value_or(Stanza::ErrorCondition(answer)) : "";
    Raise(&IChatClientHandler::OnHistoryMessage, query.with, query.messages, !failed, error);
}

}  // namespace Qelt::Chat
