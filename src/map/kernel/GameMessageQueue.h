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

/// A message whose type is the name of its class.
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

/// Delivers a message at once to the handlers of its type, in the order of their registration. What handlers register
/// and remove takes effect, in that order, when the outermost delivery has ended, but a removed one hears nothing more.
class GameMessageQueue {
public:
    /// False if the receiver has a handler for that type. It must remove itself before it ends.
    bool RegisterGameMessageHandler(const std::string& msg, const void* receiver, GameMessageHandler handler);
    bool RemoveGameMessageHandler(const std::string& msg, const void* receiver);
    /// Delivers to one receiver or to all. A handler that throws is logged, and the others still run.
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
