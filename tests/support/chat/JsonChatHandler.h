/*
 * Turns each chat callback into one JSON array and hands it to a single listener. Every override
 * only forwards its own name and its arguments, in the order of its parameters, to `Notify`, which
 * builds the array and calls the listener before it returns. The overrides are private, so calls
 * come through the interface. No state is kept apart from the listener.
 */
#pragma once

#include <functional>

#include "chat/IChatClientHandler.h"

/// Passes each callback of the chat to a listener as a JSON array with the name and the arguments.
class JsonChatHandler final : public Qelt::Chat::IChatClientHandler {
public:
    explicit JsonChatHandler(std::function<void(const Json&)> listener) : listener_(std::move(listener)) {}

    static bool IsCallback(std::string_view name);

private:
    using ChatMessage = Qelt::Chat::ChatMessage;
    using Members = std::optional<std::vector<Qelt::Chat::MucRoomMemberInfo>>;

    // `__func__` has to be read in the override itself, where it is "OnLogin"; inside `Notify` it
    // would be "Notify".
    void OnLogin(bool success, const std::string& error) override { Notify(__func__, success, error); }
    void OnReLogin(bool success, const std::string& error) override { Notify(__func__, success, error); }
    void OnDisconnect() override { Notify(__func__); }
    void OnSendMessageFailed(const ChatMessage& message, const OptionalText& error) override {
        Notify(__func__, message, error);
    }
    void OnSendMessageComplete(const ChatMessage& message) override { Notify(__func__, message); }
    void OnReceiveMessage(const ChatMessage& message) override { Notify(__func__, message); }
    void OnEnterMucRoom(const std::string& room, bool success, const OptionalText& error) override {
        Notify(__func__, room, success, error);
    }
    void OnReEnterMucRoom(const std::string& room, bool success, const OptionalText& error) override {
        Notify(__func__, room, success, error);
    }
    void OnLeaveMucRoom(const std::string& room, bool success, const std::string& error) override {
        Notify(__func__, room, success, error);
    }
    void OnGetMucRoomMember(const std::string& room, const Members& members, bool success,
                            const std::string& error) override {
        Notify(__func__, room, members, success, error);
    }
    void OnHistoryMessage(const std::string& with, const std::vector<ChatMessage>& messages, bool success,
                          const std::string& error) override {
        Notify(__func__, with, messages, success, error);
    }
    void OnSessionUpdate(const std::vector<std::string>& ids) override { Notify(__func__, ids); }
    void OnSessionListUpdate() override { Notify(__func__); }

    // Each argument becomes one element after the name: `OnLogin(false, "x")` gives ["OnLogin",
    // false, "x"], and `OnDisconnect()` gives an array with the name alone. The listener must not
    // be empty, because calling an empty std::function throws.
    void Notify(const char* name, const auto&... arguments) {
        listener_(Json::Array{Json(name), ToJson(arguments)...});
    }

    std::function<void(const Json&)> listener_;
};
