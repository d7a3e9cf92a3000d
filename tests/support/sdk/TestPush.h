/*
 * Keeps the receivers from Subscribe() and records the other platform calls as text in the same
 * list. SendToken() and SendMessage() run the receivers on a new thread and wait for it, so their
 * effects are complete on return.
 */
#pragma once

#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/object/CallbackList.h"
#include "sdk/push/PushService.h"

/// A push platform that records its calls, and delivers from another thread to all subscriptions.
class TestPush final : public Qelt::PushService {
public:
    static constexpr int kSender = 42;

    void LogVerbosely() override { calls.push_back("verbose"); }
    void SetTokenRegistrationAtStart(bool enabled) override { calls.push_back(enabled ? "automatic" : "manual"); }

    void Subscribe(TokenReceiver onToken, MessageReceiver onMessage) override {
        calls.push_back("subscribe");
        tokenReceivers_.Add(onToken);
        messageReceivers_.Add(onMessage);
    }

    void RequestPermission() override {
        // Throws before the call is recorded, so a failed request leaves no "permission" entry.
        if (permissionThrows) throw std::runtime_error("no activity");
        calls.push_back("permission");
    }

    void SendToken(const std::string& token) {
        // Capturing by reference works because the join keeps the arguments alive until the thread
        // ends.
        std::thread([&] { tokenReceivers_.Invoke(kSender, token); }).join();
    }

    void SendMessage(const std::any& message) {
        std::thread([&] { messageReceivers_.Invoke(kSender, message); }).join();
    }

    std::vector<std::string> calls;
    bool permissionThrows = false;

private:
    CallbackList<const std::any&, const std::string&> tokenReceivers_;
    CallbackList<const std::any&, const std::any&> messageReceivers_;
};
