#include "map/kernel/GameMessageQueue.h"

#include <algorithm>
#include <utility>

#include "base/Guard.h"

namespace Qelt::Map {

bool GameMessageQueue::RegisterGameMessageHandler(const std::string& msg, const void* receiver,
                                                  GameMessageHandler handler) {
    if (deliveryDepth_ > 0) {
        delayAddedHandlers_.push_back({msg, {receiver, std::move(handler)}});
        return true;
    }
    std::vector<MessageHandler>& handlers = handlers_[msg];
    if (std::ranges::count(handlers, receiver, &MessageHandler::receiver) > 0) return false;
    handlers.push_back({receiver, std::move(handler)});
    return true;
}

bool GameMessageQueue::RemoveGameMessageHandler(const std::string& msg, const void* receiver) {
    if (deliveryDepth_ > 0) delayRemovedHandlers_.push_back({msg, {receiver}});
    std::vector<MessageHandler>& handlers = handlers_[msg];
    const auto entry = std::ranges::find(handlers, receiver, &MessageHandler::receiver);
    if (entry == handlers.end()) return false;
    if (deliveryDepth_ > 0) {
        entry->isRemoved = true;
    } else {
        handlers.erase(entry);
    }
    return true;
}

void GameMessageQueue::BroadcastGameMessage(const GameMessage& e, const void* receiver) {
    ++deliveryDepth_;
    for (const MessageHandler& entry : handlers_[e.type()]) {
        if (!entry.isRemoved && (!receiver || entry.receiver == receiver)) Guard([&] { entry.handler(e); });
    }
    if (--deliveryDepth_ == 0) ApplyDelayedChanges();
}

void GameMessageQueue::ApplyDelayedChanges() {
    for (auto& [type, entry] : std::exchange(delayAddedHandlers_, {})) {
        RegisterGameMessageHandler(type, entry.receiver, std::move(entry.handler));
    }
    for (const auto& [type, entry] : std::exchange(delayRemovedHandlers_, {})) {
        RemoveGameMessageHandler(type, entry.receiver);
    }
}

}  // namespace Qelt::Map
