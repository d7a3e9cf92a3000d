#pragma once

#include <string>

#include "engine/object/Callback.h"
#include "net/link/NetMsgData.h"

namespace Qelt {

/// The queue that carries received messages from the socket thread to the main thread, a bounded share each frame.
class NetMsgMgr {
public:
    static constexpr int MAX_INVOKE_COUNT = 50;
    static constexpr int MAX_INVOKE_TICK = 25;  ///< Milliseconds.

    /// A server that is this far ahead of the game floods it.
    static constexpr size_t kMaxQueuedBytes = size_t{256} << 20;

    /// From any thread; everything else is for the main thread. Throws beyond `kMaxQueuedBytes`.
    static void AddMsg(NetMsgData data);

    /// A second callback under the same name replaces the first. Changes count from the next message on.
    static void AddListener(const std::string& name, Callback<const NetMsgData&> callback);
    static void RemoveListener(const std::string& name);

    /// Hands out queued messages, but starts none after `MAX_INVOKE_TICK` or beyond `MAX_INVOKE_COUNT`.
    static void FixedUpdate();

    /// Calls every listener; one that throws is logged and the others still run.
    static void InvokeRecvHook(const NetMsgData& data);
};

}  // namespace Qelt
