#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>

#include "net/transport/IConnection.h"
#include "net/transport/IPack.h"

namespace Net::Common {

/// What the connections of both transports share: the key streams and numbers of their frames, and telling the handler
/// its story once and in order, whoever closes and when. No lock is held while the handler runs.
class FramedConnection : public IConnection, public std::enable_shared_from_this<FramedConnection> {
public:
    /// Tells the owner, and the handler if it was greeted, on the closing thread; during the greeting, once that is
    /// over.
    void Close() final;
    std::shared_ptr<IHandlerMessage> Handler() const final;
    IPEndPoint EndPoint() const final { return endPoint_; }
    std::shared_ptr<IPack> Pack() const final { return pack_; }

protected:
    FramedConnection(const IPEndPoint& endPoint, std::shared_ptr<IPack> pack, CloseCallback whenClosed,
                     uint8_t cccFlag);

    /// Comes before `Greet`. `kiv` is key and first counter of both directions: peers rely on that.
    void SetKey(ByteView kiv);
    /// Comes before `Greet`.
    void SetHandler(std::shared_ptr<IHandlerMessage> handler);

    /// True when frames may now be received. Only the first call has an effect, and none after `Close`.
    bool Greet();
    /// True from the greeting to the close.
    bool IsOpen() const;
    bool IsClosed() const { return phase_ == Phase::Closed; }

    /// From any thread; frames reach `SendFrame` one at a time, in the order of their numbers.
    void SendAsFrame(ByteView message);
    /// Gives the handler the message in a frame's body, unless closed. Throws what the codec or the handler throws.
    void PushPack(ByteView body);

private:
    enum class Phase { Created, Greeting, Receiving, Closed };

    virtual void SendFrame(Bytes frame) = 0;
    /// Called once, before anybody is told of the close.
    virtual void CloseLink() {}

    bool Advance(Phase from, Phase to) { return phase_.compare_exchange_strong(from, to); }
    std::shared_ptr<IHandlerMessage> LeaveOwner();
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

/// Tells a client's handler, if there is one, that no connection has come about.
void ReportFailedConnect(const std::shared_ptr<IHandlerMessage>& handler);

}  // namespace Net::Common
