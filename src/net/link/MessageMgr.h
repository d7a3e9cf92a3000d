#pragma once

#include <string>

#include "engine/object/CallbackList.h"
#include "engine/object/ListenerKey.h"
#include "net/link/SocketError.h"
#include "protocol/codec/MessageView.h"

/// With `Yes`, `MessageMgr::Send` first calls `GameServer::CheckConnect`.
enum class CheckConn { No, Yes };

/// Sends messages to the game server and calls the handlers of received messages. Main thread only.
class MessageMgr {
public:
    /// Removes all handlers and registers `MessageMgr` as a listener of `NetMsgMgr`.
    static void Init();

    /// Registers a handler for a message class:
    ///
    ///     RegisterMsg<cspb::LoginAck>("Login", Bind(this, &GSDemoLogin::OnLoginAck));
    ///
    /// Replaces the listener's earlier handler of the same class. The handler must not keep a reference to the message.
    template <ProtoBuf::Record T>
    static void RegisterMsg(const ListenerKey& listener, Callback<const T&> hook) {
        SetHook(T::kType, listener, [hook](ProtoBuf::MessageView msg) { hook(msg.As<T>()); });
    }

    template <ProtoBuf::Record T>
    static void UnregisterMsg(const ListenerKey& listener) {
        RemoveHook(T::kType, listener);
    }

    /// Removes all handlers of the listener.
    static void UnregisterMsg(const ListenerKey& listener);

    /// Without a connection, drops the message and logs a warning. Throws if the message's class has no id.
    static void Send(ProtoBuf::MessageView msg, CheckConn checkConn = CheckConn::No);

    /// See `GameServer::LookUpAndConnect`.
    static void ConnectGate(const std::string& ip, int port, Callback<SocketError> callback);

    /// Finds a message class by its name without the prefix "cspb.". Returns null if there is none.
    static const ProtoBuf::TypeInfo* GetType(std::string_view name);

    /// Calls the handlers of the message's class in the order of their registration. Changes to the handlers during the
    /// call take effect for the next message. If a handler throws, the exception reaches the caller and the remaining
    /// handlers are skipped.
    static void Notify(ProtoBuf::MessageView msg);

    /// These callbacks are called for each message, before its handlers.
    static CallbackList<ProtoBuf::MessageView>& OnBeforeNotify();

private:
    static void SetHook(const ProtoBuf::TypeInfo& type, const ListenerKey& listener,
                        Callback<ProtoBuf::MessageView> hook);
    static void RemoveHook(const ProtoBuf::TypeInfo& type, const ListenerKey& listener);
};
