#pragma once

#include <optional>

#include "app/login/CharacterData.h"
#include "app/stages/AnswerWatch.h"
#include "app/stages/GSBase.h"
#include "protocol/codec/MessageView.h"
#include "protocol/messages/Account.h"
#include "protocol/messages/Login.h"

struct Vt6DemoAutoLoginData {
    /// Null: create a character on the recommended server.
    CharacterPtr characterData;
    cspb::AuthAck authAck;
};

/// Keeps the answer of `CharacterLogin` (success, `ErrCode`, `LoginAck`), and goes on at `PlayerInfoReceived`.
class HLDemoLogin final : public GSHandler {
public:
    explicit HLDemoLogin(const IGState& stage)
        : GSHandler(stage, {TEventType::CharacterLogin, TEventType::PlayerInfoReceived}) {}
    void Handler(TEventType type, const EventArgs& args) override;

private:
    bool loggedIn_ = false;
};

/// Creates or logs in a character, starts its profile and its save record, and waits for its player information.
class GSDemoLogin final : public GSBase<HLDemoLogin> {
public:
    explicit GSDemoLogin(Vt6DemoAutoLoginData loginData) : loginData_(std::move(loginData)) {}

    /// The answer's code, but a success without the player is logged and counts as a failure.
    static cspb::ErrCode OutcomeOf(const cspb::LoginAck& ack);
    /// Queues a stage that follows the last authentication. Without a character it creates one.
    static void Queue(const CharacterPtr& character);

    Task Prepare() override;
    Task Exit() override;
    void Update() override;

    void DoLogin();
    cspb::CharacterCreateReq CreateCharacterCreateReq(const std::string& token, const std::string& roleName,
                                                      int64_t accountId, int32_t serverId);
    /// Only the first answer to a request counts, and only if it is in time.
    void OnLoginAck(const cspb::LoginAck& ack);
    void OnAccountAck(const cspb::AccountAck& ack);

private:
    /// The character of the answer that a cached entry without a player id stands for, or null.
    const cspb::Character* FindExisting(const CharacterData& entry) const;
    void Create(int32_t serverId);
    void LogIn(const std::string& name, int32_t serverId, int64_t playerId);
    void SendToChosenServer(ProtoBuf::MessageView request);
    void RefuseUnknownServer();
    void Fail(cspb::ErrCode code);
    void OnLoginSuccess();
    void GameControlInit();
    void GameNetDatInit();
    void CacheCharacter();
    void OnPlayerInfoAck(const cspb::PlayerInfoAck& ack);

    Vt6DemoAutoLoginData loginData_;
    std::optional<cspb::LoginAck> loginAck_;
    int32_t lastServerId_ = 0;
    AnswerWatch loginAnswer_;
    AnswerWatch playerAnswer_;
};
