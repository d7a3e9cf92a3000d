#pragma once

#include <string>

#include "engine/object/Callback.h"
#include "net/link/NetMsgData.h"

namespace Qelt {

/// Queues the messages that the socket thread receives, and dispatches them on the main thread.
class NetMsgMgr {
public:
    static constexpr int MAX_INVOKE_COUNT = 50;
    static constexpr int MAX_INVOKE_TICK = 25;  ///< Milliseconds.

    static constexpr size_t kMaxQueuedBytes = size_t{256} << 20;

    /// Any thread may call this; the other functions are for the main thread. Throws if the queue is full.
    static void AddMsg(NetMsgData data);

    /// Replaces an earlier callback with the same name. Takes effect for the next message.
    static void AddListener(const std::string& name, Callback<const NetMsgData&> callback);
    static void RemoveListener(const std::string& name);

    /// Dispatches up to `MAX_INVOKE_COUNT` queued messages, and stops after `MAX_INVOKE_TICK`.
    static void FixedUpdate();

    /// Calls all listeners. Logs their exceptions.
    static void InvokeRecvHook(const NetMsgData& data);
};

}  // namespace Qelt
