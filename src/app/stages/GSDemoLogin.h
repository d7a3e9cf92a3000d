#pragma once

#include <optional>

#include "app/login/CharacterData.h"
#include "app/stages/AnswerWatch.h"
#include "app/stages/GSBase.h"
#include "protocol/codec/MessageView.h"
#include "protocol/messages/Account.h"
#include "protocol/messages/Login.h"

struct Vt6DemoAutoLoginData {
    /// If null, a character is created on the recommended server.
    CharacterPtr characterData;
    cspb::AuthAck authAck;
};

/// Handles two events:
/// - `CharacterLogin`, with the arguments success, `ErrCode` and `LoginAck`: after a success, stores the `LoginAck`.
///   After a failure, offers a retry or a new login.
/// - `PlayerInfoReceived`: starts the next stage if the login was successful.
class HLDemoLogin final : public GSHandler {
public:
    explicit HLDemoLogin(const IGState& stage)
        : GSHandler(stage, {TEventType::CharacterLogin, TEventType::PlayerInfoReceived}) {}
    void Handler(TEventType type, const EventArgs& args) override;

private:
    bool loggedIn_ = false;
};

/// Logs in or creates a character, and then requests the character's saved progress and profile.
class GSDemoLogin final : public GSBase<HLDemoLogin> {
public:
    explicit GSDemoLogin(Vt6DemoAutoLoginData loginData) : loginData_(std::move(loginData)) {}

    /// Returns the answer's error code. If a successful answer lacks data of the player, logs an error and returns
    /// `ErrCodeServerData`.
    static cspb::ErrCode OutcomeOf(const cspb::LoginAck& ack);
    /// Queues the login of `character`. If `character` is null, the stage creates a character. Requires an
    /// authentication.
    static void Queue(const CharacterPtr& character);

    Task Prepare() override;
    Task Exit() override;
    void Update() override;

    void DoLogin();
    cspb::CharacterCreateReq CreateCharacterCreateReq(const std::string& token, const std::string& roleName,
                                                      int64_t accountId, int32_t serverId);
    /// Ignores further answers, and an answer after the time-out.
    void OnLoginAck(const cspb::LoginAck& ack);
    void OnAccountAck(const cspb::AccountAck& ack);

private:
    /// Finds the account's character for a cached entry without a player id. Returns null if there is none.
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
