/*
 * Gives the rest of the chat its access to the shared state: the handler, the client, the table of
 * requests that wait for an answer, and actions tied to one login.
 */
#include "chat/ChatState.h"

#include "chat/utils/Logger.h"
#include "chat/utils/ThreadMgr.h"

namespace Qelt::Chat {

std::shared_ptr<IChatClientHandler>& GlobalValues::chatClientHandler() {
    static Immortal<std::shared_ptr<IChatClientHandler>> handler;
    return *handler;
}

XmppClient* Client() {
    if (!gChat->xmppClient) Logger::LogError("The chat request is ignored: no user has logged in yet");
    return gChat->xmppClient.get();
}

bool IsOwnAddress(const OptionalText& address) {
    const auto& client = gChat->xmppClient;
    return client && address && Stanza::IsSameAddress(*address, client->Account().BareAddress());
}

std::string ExpectAnswer(CallbackName name, std::function<void(const XmlElement& answer)> action) {
    std::string stanzaID = Stanza::NewId();
    // The caller needs the returned id to build its stanza, so the action is registered before the
    // answer can arrive.
    ThisLogin().stanzaCallbacks.emplace(stanzaID, StanzaCallback{name, std::move(action)});
    return stanzaID;
}

void QueueForThisLogin(std::function<void()> action) {
    // Copies the login number now and compares it when the action runs: an action queued during
    // login 3 is dropped if the count is 4 by then.
    Utils::ThreadMgr::RunInMainThread([action = std::move(action), login = gChat->loginCount] {
        if (login == gChat->loginCount) action();
    });
}

}  // namespace Qelt::Chat
