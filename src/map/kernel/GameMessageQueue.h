#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Stack.h"

namespace Qelt::Map {

class GameMessage {
public:
    virtual ~GameMessage() = default;
    virtual const std::string& type() const = 0;
};

/// The base of message classes. The type of a message is the name of its class.
template <class T>
class GameMessageTemplate : public GameMessage {
public:
    static const std::string& staticType() {
        static const std::string name = ShortTypeName(typeid(T));
        return name;
    }
    const std::string& type() const final { return staticType(); }
};

using GameMessageHandler = std::function<void(const GameMessage&)>;

/// Delivers a message immediately to the handlers of its type, in the order of their registration. During a delivery:
/// - A new handler is not called. It is added after the delivery.
/// - A removed handler is not called again. Do not register a new handler for the same type and receiver during the
///   same delivery: after the delivery, the receiver has no handler for this type.
class GameMessageQueue {
public:
    /// Returns false if the receiver already has a handler for that type. During a delivery, always returns true. The
    /// handler must be removed before the receiver is destroyed.
    bool RegisterGameMessageHandler(const std::string& msg, const void* receiver, GameMessageHandler handler);
    bool RemoveGameMessageHandler(const std::string& msg, const void* receiver);
    /// Delivers the message to one receiver, or to all if `receiver` is null. If a handler throws, logs the error and
    /// calls the next handler.
    void BroadcastGameMessage(const GameMessage& e, const void* receiver = nullptr);

private:
    struct MessageHandler {
        const void* receiver;
        GameMessageHandler handler;
        bool isRemoved = false;
    };
    struct DelayedMessageHandler {
        std::string eventType;
        MessageHandler eventHandler;
    };

    void ApplyDelayedChanges();

    std::map<std::string, std::vector<MessageHandler>> handlers_;
    std::vector<DelayedMessageHandler> delayAddedHandlers_;
    std::vector<DelayedMessageHandler> delayRemovedHandlers_;
    int deliveryDepth_ = 0;
};

}  // namespace Qelt::Map
