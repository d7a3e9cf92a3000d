/*
 * Answers the login requests by handing them to one shared account book and sending back what it
 * returns, while heartbeats are answered from the clock. A login or a new character stores the
 * player id in the session, and later requests for player info and save records use that id to
 * find their data. They therefore depend on an earlier login over the same connection.
 */
#include "tests/support/game_server/LoginScripts.h"

#include "core/toolbox/CommonTime.h"
#include "protocol/messages/HeartBeat.h"
#include "protocol/messages/SaveRecord.h"
#include "tests/support/game_server/AccountBook.h"
#include "tests/support/game_server/TestGameServer.h"

namespace {

AccountBook& Book() { return AccountBook::I(); }

// The account goes out before the login answer, so a client that acts on the login answer has
// already been sent its account. If the book has no account for the id, only the login answer is
// sent.
void AnswerLogin(GameSession& client, const cspb::LoginAck& ack) {
    client.playerID = ack.playerID;
    if (const auto account = Book().AccountOf(ack.playerID)) client.Send(cspb::AccountAck{.accountInfo = account});
    client.Send(ack);
}

// A write is stored first and then read back from the book, so reads and writes both answer with
// the stored record. Before a login the id is 0, and the request gets no answer.
void ExchangeRecord(GameSession& client, const cspb::SyncDataReq& request) {
    if (client.playerID == 0) return;
    if (!request.isRead) Book().SetRecord(client.playerID, request.data);
    client.Send(cspb::SyncDataAck{.isRead = request.isRead, .data = Book().RecordOf(client.playerID)});
}

}  // namespace

void AddLoginScripts(TestGameServer& server) {
    server.On<cspb::AuthReq>(
        [](GameSession& client, const auto& request) { client.Send(Book().Authenticate(request)); });
    server.On<cspb::UpdateTokenReq>(
        [](GameSession& client, const auto& request) { client.Send(Book().RefreshToken(request)); });
    server.On<cspb::CharacterCreateReq>(
        [](GameSession& client, const auto& request) { AnswerLogin(client, Book().Create(request)); });
    server.On<cspb::CharacterLoginReq>(
        [](GameSession& client, const auto& request) { AnswerLogin(client, Book().LogIn(request)); });
    server.On<cspb::AccountLinkReq>(
        [](GameSession& client, const auto& request) { client.Send(Book().Link(request)); });
    server.On<cspb::PlayerInfoReq>([](GameSession& client, const auto&) {
        client.Send(cspb::PlayerInfoAck{.info = Book().InfoOf(client.playerID)});
    });
    server.On<cspb::SyncDataReq>(&ExchangeRecord);
    server.On<cspb::HeartBeatReq>([](GameSession& client, const auto& request) {
        client.Send(cspb::HeartBeatAck{.clientTS = request.clientTS, .serverTS = Qelt::Common::GetUtcTimestamp()});
    });
}
