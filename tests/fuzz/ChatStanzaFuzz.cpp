// The children of an XML element are stanzas for a chat with one pending request of each kind. The ids "0" to "4" are
// replaced by the ids of the requests, and each query id by the id of the archive query.

#include "base/Strings.h"
#include "chat/ChatClient.h"
#include "chat/ChatState.h"
#include "tests/support/chat/JsonChatHandler.h"

namespace {

using Qelt::Chat::ChatImplement;
using Qelt::Chat::ThisLogin;

constexpr const char* kRoom = "hall@rooms.chat.test";

/// Returns the ids in the order of the requests' kinds.
std::vector<std::string> OpenRequests() {
    ThisLogin().stanzaCallbacks.clear();
    ThisLogin().allHistoryMessage.clear();
    ChatImplement::EnterMucRoom(kRoom, "sesame", /*autoReEnter=*/false);
    ChatImplement::GetHistoryMessage(kRoom, "", /*afterThisMessage=*/false, 10);
    ChatImplement::LeaveMucRoom(kRoom);
    ChatImplement::GetMucRoomMember(kRoom);
    ChatImplement::ChangeMucRoomTitle(kRoom, "Peace");
    std::vector<std::string> ids(ThisLogin().stanzaCallbacks.size());
    for (const auto& [id, request] : ThisLogin().stanzaCallbacks) ids.at(static_cast<size_t>(request.name) - 1) = id;
    return ids;
}

void AimAtRequests(XmlElement& element, const std::vector<std::string>& ids, const std::string& queryID) {
    for (auto& [name, value] : element.attributes) {
        const size_t request = Strings::ParseNumber<size_t>(value).value_or(ids.size());
        if (name == "id" && request < ids.size()) value = ids[request];
        if (name == "queryid") value = queryID;
    }
    for (XmlElement& child : element.children) AimAtRequests(child, ids, queryID);
}

/// Uses no save folder, and a port that does not exist.
bool LogInNowhere() {
    Qelt::Chat::ChatClient chat(std::make_shared<JsonChatHandler>([](const Json& callback) { callback.ToString(); }),
                                "", /*enableChatInternalLog=*/false, /*autoReconnect=*/false);
    chat.Login("one@chat.test", "test", "127.0.0.1", -1);
    return true;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    [[maybe_unused]] static const bool loggedIn = LogInNowhere();
    Result<XmlElement> stanzas = XmlElement::Parse(AsText({data, size}));
    if (!stanzas) return 0;

    ThisLogin().sessionList.Clear();
    ThisLogin().roomTitles.clear();
    const std::vector<std::string> ids = OpenRequests();
    AimAtRequests(*stanzas, ids, ThisLogin().allHistoryMessage.begin()->first);
    for (const XmlElement& stanza : stanzas->children) ChatImplement::OnReceiveStanza(stanza);
    ThisLogin().sessionFile->Flush();
    return 0;
}
