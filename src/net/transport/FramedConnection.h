#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>

#include "net/transport/IConnection.h"
#include "net/transport/IPack.h"

namespace Net::Common {

/// The base class of TCP and UDP connections. Encodes, decodes and numbers the frames. Calls the handler's functions in
/// the order that `IHandlerMessage` describes, without holding a lock. Each function except `Handle` is called at most
/// once, even if several threads close the connection.
class FramedConnection : public IConnection, public std::enable_shared_from_this<FramedConnection> {
public:
    /// Notifies the owner (the client or the server's registry), then the handler. There are two exceptions:
    ///  - Before `NotifyConnected`, only the owner is notified.
    ///  - During `NotifyConnected`, the notifications are delayed until the end of `NotifyConnected`.
    void Close() final;
    std::shared_ptr<IHandlerMessage> Handler() const final;
    IPEndPoint EndPoint() const final { return endPoint_; }
    std::shared_ptr<IPack> Pack() const final { return pack_; }

protected:
    FramedConnection(const IPEndPoint& endPoint, std::shared_ptr<IPack> pack, CloseCallback whenClosed,
                     uint8_t cccFlag);

    /// Must be called before `NotifyConnected`. `kiv` is both the key and the first counter, for both directions.
    void SetKey(ByteView kiv);
    /// Must be called before `NotifyConnected`.
    void SetHandler(std::shared_ptr<IHandlerMessage> handler);

    /// Calls the handler's `HandleInitialize` and `HandleConnected`. Returns true if the connection may now receive
    /// frames. Later calls, and calls after `Close`, do nothing and return false.
    bool NotifyConnected();
    /// True from the start of `NotifyConnected` until `Close`.
    bool IsOpen() const;
    bool IsClosed() const { return phase_ == Phase::Closed; }

    /// Encodes the message and calls `SendFrame`. Thread-safe. Frames are sent in the order of their numbers.
    void SendAsFrame(ByteView message);
    /// Decodes a frame's body and passes the message to the handler. Does nothing after `Close`. Throws if the codec or
    /// the handler throws.
    void PushPack(ByteView body);

private:
    enum class Phase { Created, Notifying, Receiving, Closed };

    virtual void SendFrame(Bytes frame) = 0;
    /// Called once, by `Close`.
    virtual void CloseLink() {}

    bool Advance(Phase from, Phase to) { return phase_.compare_exchange_strong(from, to); }
    std::shared_ptr<IHandlerMessage> ReleaseOwner();
    void ReportClosed();

    const IPEndPoint endPoint_;
    const std::shared_ptr<IPack> pack_;
    const uint8_t cccFlag_;
    std::atomic<Phase> phase_ = Phase::Created;
    CloseCallback whenClosed_;

    mutable std::mutex handlerLock_;
    std::shared_ptr<IHandlerMessage> handler_;

    std::mutex sendLock_;
    std::optional<Crypto::AesEncryptor> encryptor_;
    int sendIndex_ = 0;

    std::optional<Crypto::AesDecryptor> decryptor_;
    int receiveIndex_ = 0;
};

/// Notifies a client's handler of a failed connect. Accepts null.
void ReportFailedConnect(const std::shared_ptr<IHandlerMessage>& handler);

}  // namespace Net::Common
