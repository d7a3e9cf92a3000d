/*
 * Takes a chat session from setup to shutdown. Init stores the handler and settings and arms the
 * connection manager. Login then checks the credentials, replaces the client and the state behind
 * ThisLogin(), subscribes to messages and connects. The outcome of a connect first updates
 * ConnectionMgr, which runs the timers, and is then queued as a report to the handler.
 * ConnectionMgr calls Connect again after a loss, with the same client and login state, so a
 * change to Connect affects both paths.
 */
#include "base/Strings.h"
#include "chat/ChatImplement.h"
#include "chat/ChatMsgMgr.h"
#include "chat/ChatState.h"
#include "chat/connection/ConnectionMgr.h"
#include "chat/connection/MyLoggingHandler.h"
#include "chat/utils/Logger.h"
#include "chat/utils/ThreadMgr.h"
#include "engine/loop/Application.h"

namespace Qelt::Chat {
namespace {

auto LoginCallback(bool autoReconnect) {
    return autoReconnect ? &IChatClientHandler::OnReLogin : &IChatClientHandler::OnLogin;
}

XmlElement DiscoveryRequest(const char* xmlns, const OptionalText& entity, const OptionalText& node) {
    XmlElement query{.name = "query", .attributes = {{"xmlns", xmlns}}};
    if (node) query.attributes.emplace_back("node", *node);
    return Stanza::Iq("get", Stanza::NewId(), entity, std::move(query));
}

}  // namespace

void ChatImplement::Init(std::shared_ptr<IChatClientHandler> handler, std::string savePath, bool enableChatInternalLog,
                         bool autoReconnect) {
    SetChatClientHandler(std::move(handler), enableChatInternalLog);
    ThisLogin().allHistoryMessage.clear();
    ThisLogin().stanzaCallbacks.clear();
    gChat->savePath = std::move(savePath);
    // Init may run more than once. The check keeps Disconnect from being registered twice.
    if (!Application::Quitting().Contains(&Disconnect)) Application::Quitting().Add(&Disconnect);
    Utils::ThreadMgr::Init();
    // The timers' thread reads the connection manager's state under this lock, so the setting must
    // change under it too.
    const auto lock = LockConnection();
    ConnectionMgr::Instance().Init(autoReconnect);
}

void ChatImplement::SetChatClientHandler(std::shared_ptr<IChatClientHandler> handler, bool enableChatInternalLog) {
    SetInternalLogEnable(enableChatInternalLog);
    GlobalValues::chatClientHandler() = std::move(handler);
}

void ChatImplement::SetInternalLogEnable(bool enable) { Logger::SetInternalLogEnable(enable); }

bool ChatImplement::IsOnline() { return ConnectionMgr::Instance().IsOnline(); }

void ChatImplement::Login(const OptionalText& userID, const OptionalText& password, const OptionalText& serverUrl,
                          int serverPort) {
    // The credentials are checked before anything is replaced, so a rejected Login leaves the
    // current client and its state as they were.
    if (!InitXmppClient(InitLogger(), userID, password, serverUrl, serverPort)) return;
    // Subscribe after the client has been replaced, but before it connects, or early messages
    // could be missed.
    RegisterObservers();
    Connect(/*autoReconnect=*/false);
}

// The second handler is more than logging: it tells ConnectionMgr that data has arrived. Without
// it, the monitor would take a working connection for a lost one.
PipelineHook ChatImplement::InitLogger() {
    return [] {
        return Pipeline{std::make_shared<ConsoleClient::MyLoggingHandler>(),
                        std::make_shared<DetectConnectionHandler>()};
    };
}

bool ChatImplement::InitXmppClient(PipelineHook hook, const OptionalText& userID, const OptionalText& password,
                                   const OptionalText& serverUrl, int serverPort) {
    // Names the first missing value in the order userID, password, serverUrl. An empty string
    // counts as present here.
    if (!userID || !password || !serverUrl) {
        Logger::LogError(Format("参数不能为空! {0}", !userID ? "userID" : !password ? "password" : "serverUrl"));
        return false;
    }
    const std::vector<std::string_view> nameAndDomain = Strings::Split(*userID, '@');
    const std::string domain = nameAndDomain.size() == 2 ? Stanza::Bare(nameAndDomain[1]) : "";
    if (domain.empty()) {
        Logger::LogError("userID格式错误! userID必须为'username@domain'格式");
        return false;
    }
    const XmppAccount account{.userName = std::string(nameAndDomain[0]),
                              .domain = domain,
                              .password = *password,
                              .host = *serverUrl,
                              .port = serverPort};
    {
        // One lock covers the whole exchange. Otherwise a timer could fire halfway and reconnect
        // the client that is being replaced.
        const auto lock = LockConnection();
        if (gChat->xmppClient) gChat->xmppClient->Disconnect();
        ConnectionMgr::Instance().Reset();
        gChat->xmppClient = std::make_shared<XmppClient>(account, hook);
        ++gChat->loginCount;
    }
    ChatMsgMgr::Clear();
    ThisLogin() = LoginState();
    // Must follow the reset above, because the session list is part of the state that the reset
    // replaces.
    InitSessionList(account.userName);
    return true;
}

// AddMsg takes the incoming messages. IsFull tells the client when to stop reading, which
// ConnectionMgr allows for when it looks for a lost connection.
void ChatImplement::RegisterObservers() { Client()->Subscribe({ChatMsgMgr::AddMsg, ChatMsgMgr::IsFull}); }

void ChatImplement::Connect(bool autoReconnect) {
    // ConnectionMgr calls this from a timer that already holds the lock. That works because the
    // mutex is recursive.
    const auto lock = LockConnection();
    XmppClient* client = Client();
    if (!client) return;
    client->Connect(autoReconnect ? std::nullopt : std::optional(Stanza::Available()), [=](const Status& connected) {
        if (connected) return OnLoginSuccess(autoReconnect);
        Logger::LogError("fail to connect to chat server! error msg : " + connected.Error());
        OnLoginFail(autoReconnect);
    });
}

// The progress of a login is logged as errors on purpose, so that it stands out in the log.
void ChatImplement::OnLoginSuccess(bool autoReconnect) {
    ConnectionMgr::Instance().OnLoginSuccess();
    Logger::LogError("ConnectionMgr.Instance.OnLoginSuccess end ");
    // The handler must not be called under the connection lock, so the report is queued. Rooms are
    // requested again before the handler hears of the login. After a loss, enteredRooms still
    // holds the rooms of this login.
    QueueForThisLogin([=] {
        ReEnterMucRooms();
        Raise(LoginCallback(autoReconnect), true, "");
        Logger::LogError(autoReconnect ? "ConnectionMgr.Instance.OnReLogin autoReconnect "
                                       : "ConnectionMgr.Instance.OnLogin autoReconnect ");
    });
}

// The parameter only selects the callback. Whether a new attempt follows after five seconds
// depends on the flag given to Init, and each failed attempt is reported.
void ChatImplement::OnLoginFail(bool autoReconnect) {
    ConnectionMgr::Instance().OnLoginFail();
    QueueForThisLogin([=] { Raise(LoginCallback(autoReconnect), false, "连接至聊天服失败!!!"); });
}

void ChatImplement::Disconnect() {
    if (!gChat->xmppClient) return;
    // An exception here must not prevent the flush and the wait below.
    try {
        gChat->xmppClient->Disconnect();
    } catch (const std::exception& error) {
        Logger::LogError(Format("Disconnect failed! {0}", error.what()));
    }
    ThisLogin().sessionFile->Flush();
    // The process is about to exit. Wait until the last messages are written.
    XmppLink::AwaitEndOfAll(XmppClient::kDisconnectTimeOut);
}

void ChatImplement::DiscoverInfomation(const OptionalText& arg_entityID, const OptionalText& arg_node,
                                       int /*arg_timeout*/) {
    if (XmppClient* client = Client()) {
        client->Send(DiscoveryRequest("http://jabber.org/protocol/disco#info", arg_entityID, arg_node));
    }
}

void ChatImplement::DiscoverItem(const OptionalText& arg_entityID, const OptionalText& arg_node, int /*arg_timeout*/) {
    if (XmppClient* client = Client()) {
        // Without an entity, the question goes to the account's own domain. DiscoverInfomation
        // passes a missing entity on as it is.
        const std::string entity = arg_entityID.value_or(client->Account().domain);
        client->Send(DiscoveryRequest("http://jabber.org/protocol/disco#items", entity, arg_node));
    }
}

}  // namespace Qelt::Chat
