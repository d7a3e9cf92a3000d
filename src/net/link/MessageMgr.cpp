/*
 * Translates between message objects and the id-tagged bytes of the connection. A received message
 * goes from its id to a name, then to a `TypeInfo`, is decoded and passed to `Notify`, which calls
 * the handlers registered for that type. `Send` goes the other way and hands the bytes to
 * `GameServer`. `Init` empties the handler table, so handlers registered before it are lost.
 */
#include "net/link/MessageMgr.h"

#include <stdexcept>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "core/log/D.h"
#include "net/events/ListenerTable.h"
#include "net/link/GameServer.h"
#include "net/link/NetMsgMgr.h"
#include "protocol/registry/PType.h"

using ProtoBuf::MessageView;
using ProtoBuf::PType;
using ProtoBuf::TypeInfo;
using Qelt::D;

namespace {

struct Dispatcher {
    // The key is the address of the `TypeInfo`. A handler is only found if `T::kType` and the type
    // found by `GetType` are the same object.
    ListenerTable<const TypeInfo*, MessageView> hooks;
    CallbackList<MessageView> onBeforeNotify;
};

Immortal<Dispatcher> gDispatcher;

/// Throws if the message id is unknown. Logs all other errors.
void OnNetMsg(const Qelt::NetMsgData& msgData) {
    const std::string_view name = PType::MsgID2Name(msgData.MsgID);
    Guard([&] {
        const TypeInfo* type = MessageMgr::GetType(name);
        if (!type) throw std::out_of_range(Format("No message class is named cspb.{0}", name));
        // Lives only until `Notify` returns, so a handler that needs the data later must copy it.
        ProtoBuf::IMessage msg(*type);
        msg.Decode(msgData.Buff());
        MessageMgr::Notify(msg);
    });
}

}  // namespace

void MessageMgr::Init() {
    // The callbacks in `onBeforeNotify` are kept.
    gDispatcher->hooks = {};
    Qelt::NetMsgMgr::AddListener("HotMsgListener", &OnNetMsg);
}

void MessageMgr::UnregisterMsg(const ListenerKey& listener) { gDispatcher->hooks.RemoveListener(listener); }

void MessageMgr::Send(MessageView msg, CheckConn checkConn) {
    if (checkConn == CheckConn::Yes && !GameServer::CheckConnect()) {
        return D::Warning("检查到连接已经断开，消息发送失败, msgTypeName={0}", msg.Type().name);
    }
    GameServer::Send(Qelt::NetMsgData::MakeByte(PType::MsgName2ID(msg.Type().name), msg.ToBytes()));
}

void MessageMgr::ConnectGate(const std::string& ip, int port, Callback<SocketError> callback) {
    GameServer::LookUpAndConnect(ip, port, std::move(callback));
}

const TypeInfo* MessageMgr::GetType(std::string_view name) {
    const TypeInfo* type = PType::TryFindType("cspb." + std::string(name));
    // Enums can be found by name too, but they cannot be decoded as messages.
    return type && !type->IsEnum() ? type : nullptr;
}

void MessageMgr::Notify(MessageView msg) {
    // Runs even if the message has no handlers. A handler added by one of these callbacks already
    // receives this message, because the table is searched afterwards.
    gDispatcher->onBeforeNotify.Invoke(msg);
    if (!gDispatcher->hooks.HasTopic(&msg.Type())) return D::Warning("Msg no hook {0}", msg.Type().fullName);
    gDispatcher->hooks.Call(&msg.Type(), msg);
}

CallbackList<MessageView>& MessageMgr::OnBeforeNotify() { return gDispatcher->onBeforeNotify; }

void MessageMgr::SetHook(const TypeInfo& type, const ListenerKey& listener, Callback<MessageView> hook) {
    gDispatcher->hooks.Set(&type, listener, std::move(hook));
}

void MessageMgr::RemoveHook(const TypeInfo& type, const ListenerKey& listener) {
    gDispatcher->hooks.Remove(&type, listener);
}
