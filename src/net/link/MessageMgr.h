#pragma once

#include <string>

#include "engine/object/CallbackList.h"
#include "engine/object/ListenerKey.h"
#include "net/link/SocketError.h"
#include "protocol/codec/MessageView.h"

/// Whether `MessageMgr::Send` first asks the socket if the link is still alive.
enum class CheckConn { No, Yes };

/// Sends the protocol's messages and calls the handlers of those that arrive. Main thread only.
class MessageMgr {
public:
    /// Starts without handlers and listens to the receive queue.
    static void Init();

    /// `RegisterMsg<cspb::LoginAck>("Login", Bind(this, &GSLogin::OnLoginAck))`. A listener has one handler for each
    /// class. The message lives only during the call.
    template <ProtoBuf::Record T>
    static void RegisterMsg(const ListenerKey& listener, Callback<const T&> hook) {
        SetHook(T::kType, listener, [hook](ProtoBuf::MessageView msg) { hook(msg.As<T>()); });
    }

    template <ProtoBuf::Record T>
    static void UnregisterMsg(const ListenerKey& listener) {
        RemoveHook(T::kType, listener);
    }

    /// Removes the listener's handlers of every class.
    static void UnregisterMsg(const ListenerKey& listener);

    /// Without a link the message is dropped with a warning. Throws for a class that has no id.
    static void Send(ProtoBuf::MessageView msg, CheckConn checkConn = CheckConn::No);

    /// See `GameServer::LookUpAndConnect`.
    static void ConnectGate(const std::string& ip, int port, Callback<SocketError> callback);

    /// The message class of a short name, or null.
    static const ProtoBuf::TypeInfo* GetType(std::string_view name);

    /// Calls the handlers of the message's class in the order of their registration; changes to them count from the
    /// next message on. What a handler throws ends the walk and reaches the caller.
    static void Notify(ProtoBuf::MessageView msg);

    /// Raised for every message before its handlers.
    static CallbackList<ProtoBuf::MessageView>& OnBeforeNotify();

private:
    static void SetHook(const ProtoBuf::TypeInfo& type, const ListenerKey& listener,
                        Callback<ProtoBuf::MessageView> hook);
    static void RemoveHook(const ProtoBuf::TypeInfo& type, const ListenerKey& listener);
};
