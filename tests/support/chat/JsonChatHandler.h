#pragma once

#include <functional>

#include "chat/IChatClientHandler.h"

/// Passes each callback of the chat on as a JSON array: its name, then its arguments.
class JsonChatHandler final : public Qelt::Chat::IChatClientHandler {
public:
    explicit JsonChatHandler(std::function<void(const Json&)> listener) : listener_(std::move(listener)) {}

    static bool IsCallback(std::string_view name);

private:
    using ChatMessage = Qelt::Chat::ChatMessage;
    using Members = std::optional<std::vector<Qelt::Chat::MucRoomMemberInfo>>;

    void OnLogin(bool success, const std::string& error) override { Tell(__func__, success, error); }
    void OnReLogin(bool success, const std::string& error) override { Tell(__func__, success, error); }
    void OnDisconnect() override { Tell(__func__); }
    void OnSendMessageFailed(const ChatMessage& message, const OptionalText& error) override {
        Tell(__func__, message, error);
    }
    void OnSendMessageComplete(const ChatMessage& message) override { Tell(__func__, message); }
    void OnReceiveMessage(const ChatMessage& message) override { Tell(__func__, message); }
    void OnEnterMucRoom(const std::string& room, bool success, const OptionalText& error) override {
        Tell(__func__, room, success, error);
    }
    void OnReEnterMucRoom(const std::string& room, bool success, const OptionalText& error) override {
        Tell(__func__, room, success, error);
    }
    void OnLeaveMucRoom(const std::string& room, bool success, const std::string& error) override {
        Tell(__func__, room, success, error);
    }
    void OnGetMucRoomMember(const std::string& room, const Members& members, bool success,
                            const std::string& error) override {
        Tell(__func__, room, members, success, error);
    }
    void OnHistoryMessage(const std::string& with, const std::vector<ChatMessage>& messages, bool success,
                          const std::string& error) override {
        Tell(__func__, with, messages, success, error);
    }
    void OnSessionUpdate(const std::vector<std::string>& ids) override { Tell(__func__, ids); }
    void OnSessionListUpdate() override { Tell(__func__); }

    void Tell(const char* name, const auto&... arguments) { listener_(Json::Array{Json(name), ToJson(arguments)...}); }

    std::function<void(const Json&)> listener_;
};
