/*
 * Checks what the client remembers about rooms and which archive results it accepts. The room
 * tests let the server answer enter, leave and member requests by their id, and then send
 * presences that must or must not make the client enter again. The archive tests open a query, let
 * results arrive one by one, and end the query with its answer, which hands over the collected
 * messages. Where nothing may happen, a test expects no callback or checks that the next stanza is
 * a different one.
 */
#include "base/Format.h"
#include "tests/support/chat/ChatTest.h"

namespace {

class ChatRooms : public ChatTest {
protected:
    ChatRooms() { LogIn(); }

    // The password is a whole XML element or empty. The history limit of 0 characters asks the
    // room not to send earlier messages.
    static std::string EnterRequest(std::string_view password) {
        return Format(R"(<presence to="hall@rooms.chat.test/one"><x xmlns="http://jabber.org/protocol/muc">{0})"
                      R"(<history maxchars="0"/></x></presence>)",
                      password);
    }

    // Holds the id of the latest request, which ReceiveRequest fills in and the server's answers
    // repeat.
    std::string id;
};

TEST_F(ChatRooms, WhenAMemberLeavesTheUserEntersAgainWithTheFirstPassword) {
    chat.EnterMucRoom("hall@rooms.chat.test", "sesame");
    EXPECT_EQ(ReceiveRequest(id), EnterRequest("<password>sesame</password>"));
    EXPECT_EQ(Deliver(Format("<presence id='{0}' type='error' from='hall@rooms.chat.test/one'/>", id)),
              R"(["OnEnterMucRoom","hall@rooms.chat.test",false,null])");
    // This call has no password, but sesame from the refused first attempt is kept. The client
    // uses it below, when it enters again by itself.
    chat.EnterMucRoom("hall@rooms.chat.test", std::nullopt);
    EXPECT_EQ(ReceiveRequest(id), EnterRequest(""));
    EXPECT_EQ(Deliver(Format("<presence id='{0}' from='hall@rooms.chat.test/one'/>"
                             "<message type='groupchat' from='hall@rooms.chat.test'><subject/></message>",
                             id)),
              R"(["OnEnterMucRoom","hall@rooms.chat.test",true,""]["OnSessionListUpdate"])");

    // Only the third presence comes from a member of an entered room. The one without a sender and
    // the stranger's must not cause a request.
    Deliver(
        "<presence type='unavailable'/><presence type='unavailable' from='stranger@chat.test/a'/>"
        "<presence type='unavailable' from='hall@rooms.chat.test/two'/>");
    EXPECT_EQ(ReceiveRequest(id), EnterRequest("<password>sesame</password>"));
    EXPECT_EQ(Deliver(Format("<presence id='{0}'/>", id)), R"(["OnReEnterMucRoom","hall@rooms.chat.test",true,""])");
    EXPECT_FALSE(log.Contains("sesame"));

    // After the user has left the room, the presences of the room and of its members must not start an enter request.
    // The last presence is from the user's other device, and the client answers it.
    chat.LeaveMucRoom("Hall@rooms.chat.test");
    EXPECT_EQ(ReceiveRequest(id), R"(<presence type="unavailable" to="Hall@rooms.chat.test/one"/>)");
    EXPECT_EQ(Deliver(Format("<presence type='unavailable' from='hall@rooms.chat.test'/>"
                             "<presence id='{0}' type='unavailable' from='hall@rooms.chat.test/one'/>"
                             "<presence type='unavailable' from='hall@rooms.chat.test/two'/>"
                             "<presence type='unavailable' from='one@chat.test/tablet'/>",
                             id)),
              R"(["OnLeaveMucRoom","hall@rooms.chat.test",true,""])");
    // An unwanted enter request would arrive here first, and it has only one child.
    EXPECT_EQ(server.Receive().children.at(1).text, "free for chat");
}

TEST_F(ChatRooms, AReconnectionEntersTheUsersRoomsAgainWithTheirPasswords) {
    const auto enter = [&](const std::string& room, const char* password, const char* answerType = "") {
        chat.EnterMucRoom(room, password);
        ReceiveRequest(id);
        return Deliver(Format("<presence id='{0}' type='{1}' from='{2}/one'/>", id, answerType, room));
    };
    enter("hall@rooms.chat.test", "wrong", "error");
    enter("hall@rooms.chat.test", "sesame");
    // The room keeps the first password it was given, which is wrong here. Leaving forgets it, so
    // that sesame becomes the first one at the next entry.
    chat.LeaveMucRoom("hall@rooms.chat.test");
    server.Receive();
    enter("hall@rooms.chat.test", "sesame");
    enter("yard@rooms.chat.test", "left");
    enter("keep@rooms.chat.test", "destroyed");
    enter("gate@rooms.chat.test", "refused", "error");
    chat.LeaveMucRoom("yard@rooms.chat.test");
    server.Receive();
    // Only the user's own presence with destroy ends the stay in this room. After that, no
    // presence from the room may lead to another request.
    Deliver(
        "<message type='groupchat' from='keep@rooms.chat.test'/>"
        "<presence type='unavailable' from='keep@rooms.chat.test'/>"
        "<presence type='unavailable' from='keep@rooms.chat.test/one'>"
        "<x xmlns='http://jabber.org/protocol/muc#user'><destroy/></x></presence>");

    // The server stays silent during both waits, so the client gives up the link and connects
    // again.
    Pass(30);
    Pass(30);
    server.AcceptLogin();
    server.Receive();
    Await("OnLogin");
    // Of the four rooms only the hall is entered again, because one was left, one destroyed and
    // one refused the user. The tablet's presence at the end is answered next, which shows that no
    // other request was sent.
    EXPECT_EQ(ReceiveRequest(id), EnterRequest("<password>sesame</password>"));
    EXPECT_EQ(Deliver(Format("<presence id='{0}' from='hall@rooms.chat.test/one'/>"
                             "<presence type='unavailable' from='keep@rooms.chat.test/two'/>"
                             "<presence type='unavailable' from='one@chat.test/tablet'/>",
                             id)),
              R"(["OnReEnterMucRoom","hall@rooms.chat.test",true,""])");
    EXPECT_EQ(server.Receive().children.at(1).text, "free for chat");
}

TEST_F(ChatRooms, OnlyTheFirstValidAnswerListsTheMembers) {
    chat.GetMucRoomMember("hall@rooms.chat.test");
    EXPECT_EQ(ReceiveRequest(id),
              R"(<iq type="get" to="hall@rooms.chat.test"><query xmlns="http://jabber.org/protocol/muc#admin">)"
              R"(<item affiliation="member"/></query></iq>)");
    // An answer must be an iq of type result with the id of the request. Each of these lacks one
    // of the three, and the request must remain open for the real answer.
    EXPECT_EQ(
        Deliver(Format("<presence id='{0}'/><message id='{0}'/><iq id='{0}' type='get'/><iq type='result'/>", id)), "");

    const std::string answer = Format(
        "<iq id='{0}' type='result' from='hall@rooms.chat.test'><query xmlns='http://jabber.org/protocol/muc#admin'>"
        "<item jid='two@chat.test' nick='two' affiliation='member' role='visitor'/><item/></query></iq>",
        id);
    // The first answer closes the request, so its copy is ignored. Missing attributes become null,
    // or none for the affiliation and the role.
    EXPECT_EQ(
        Deliver(answer + answer),
        R"(["OnGetMucRoomMember","hall@rooms.chat.test",[{"jid":"two@chat.test","nickname":"two","affiliation":"member",)"
        R"("role":"visitor"},{"jid":null,"nickname":null,"affiliation":"none","role":"none"}],true,""])");
}

class ChatArchive : public ChatRooms {
protected:
    /// Returns an archive's result with one message.
    static std::string Wrapped(std::string_view sender, int query, std::string_view text,
                               std::string_view stamp = "2025-01-01T00:00:00Z",
                               std::string_view addresses = "from='hall@rooms.chat.test/two'") {
        // Without a sender the result has no from attribute, as if it came from the user's own
        // server. Query numbers start at 0 in each test. Both ids are made from the text, so a
        // test can tell the archive's id from the one given by the message's sender.
        return Format(
            "<message {0}><result xmlns='urn:xmpp:mam:2' queryid='queryID{1}' id='archived-{2}'>"
            "<forwarded xmlns='urn:xmpp:forward:0'><delay xmlns='urn:xmpp:delay' stamp='{3}'/>"
            "<message xmlns='jabber:client' type='chat' id='sent-{2}' {4}>{5}</message></forwarded></result></message>",
            sender.empty() ? "" : Format("from='{0}'", sender), query, text, stamp, addresses, Body(text));
    }

    /// Returns the id of the request.
    std::string Ask(const std::string& with) {
        Qelt::Chat::ChatImplement::GetHistoryMessage(with, "", /*afterThisMessage=*/false, 10);
        // Another call overwrites the shared id, so a test with two open queries needs the
        // returned copies.
        ReceiveRequest(id);
        return id;
    }

    Json::Array Finish(const std::string& request) {
        // The final answer contains no messages itself. It makes the client report those that
        // arrived for this query.
        Arrive(Format("<iq type='result' id='{0}'/>", request));
        return Await("OnHistoryMessage")[1].AsArray();
    }

    static std::string TextsIn(const Json::Array& messages) {
        std::string texts;
        for (const Json& message : messages) texts += TextIn(message);
        return texts;
    }
};

TEST_F(ChatArchive, AQueryContainsThePositionAndThePageSize) {
    // The first time is 0.1239999 seconds after midnight and is cut, not rounded, to .123. Going
    // backwards from a time needs the empty before element, which asks for the last page instead
    // of the first. A message id is the page's position itself and needs no time field.
    const char* cases[][3] = {{R"(["GetHistoryMessageByTimeStamp","r",639028224001239999,true,5])",
                               R"(<field var="start"><value>2026-01-01T00:00:00.123Z</value></field>)", ""},
                              {R"(["GetHistoryMessageByTimeStamp","r",0,false,5])",
                               R"(<field var="end"><value>0001-01-01T00:00:00.000Z</value></field>)", "<before/>"},
                              {R"(["GetHistoryMessage","r","m",true,5])", "", "<after>m</after>"},
                              {R"(["GetHistoryMessage","r","m",false,5])", "", "<before>m</before>"}};
    int number = 0;
    for (const auto& [call, field, page] : cases) {
        Do(call);
        const std::string expected =
            Format(R"(<iq type="set" to="r"><query xmlns="urn:xmpp:mam:2" queryid="queryID{0}">)"
                   R"(<x xmlns="jabber:x:data" type="submit"><field var="FORM_TYPE" type="hidden">)"
                   R"(<value>urn:xmpp:mam:2</value></field>{1}</x>)"
                   R"(<set xmlns="http://jabber.org/protocol/rsm"><max>5</max>{2}</set></query></iq>)",
                   number++, field, page);
        EXPECT_EQ(ReceiveRequest(id), expected);
    }
}

TEST_F(ChatArchive, ResultsAreAcceptedOnlyFromTheQueriedArchiveAndUntilItsAnswer) {
    const std::string hall = Ask("hall@rooms.chat.test");
    const std::string yard = Ask("yard@rooms.chat.test");
    // The result names query 0, but none of these senders is the queried room itself. Even a
    // member of that room, another device of the user and the other queried room are refused.
    for (const char* forger : {"two@chat.test/a", "two@chat.test", "hall@rooms.chat.test/two", "one@chat.test/tablet",
                               "yard@rooms.chat.test"}) {
        EXPECT_EQ(Deliver(Wrapped(forger, 0, "forged")), "") << forger;
    }
    EXPECT_EQ(Deliver(Wrapped("", 7, "unasked")), "");

    // The room itself, the user's own account and a result without a sender are accepted. The
    // queries end in reverse order, which shows that their results are kept apart.
    Arrive(Wrapped("hall@rooms.chat.test", 0, "A") + Wrapped("", 0, "B") + Wrapped("one@chat.test", 0, "C") +
           Wrapped("yard@rooms.chat.test", 1, "Y", "2025-01-01T00:00:00Z", "from='yard@rooms.chat.test/two'"));
    EXPECT_EQ(TextsIn(Finish(yard)), "Y");
    const Json::Array messages = Finish(hall);
    EXPECT_EQ(TextsIn(messages), "ABC");
    EXPECT_EQ(messages.at(0)["id"].AsString(), "sent-A");
    EXPECT_EQ(messages.at(0)["historyId"].AsString(), "archived-A");
    // The query has ended, so even its true archive can add nothing more.
    EXPECT_EQ(Deliver(Wrapped("hall@rooms.chat.test", 0, "late", "2026-06-01T00:00:00Z")), "");
}

TEST_F(ChatArchive, ARoomsArchiveIsTrustedOnlyForItsRoomAndTheUsersArchiveForAll) {
    constexpr const char* kHerald = "from='herald@chat.test/horn' to='one@chat.test'";
    constexpr const char* kOwnToFriend = "from='one@chat.test' to='two@chat.test'";
    const std::string hall = Ask("hall@rooms.chat.test/lobby");
    // The archive is the right one, but the messages inside do not come from the hall. Otherwise a
    // room could invent messages of the system sender or of the user.
    for (const char* addresses : {kHerald, kOwnToFriend, "from='yard@rooms.chat.test/two'", ""}) {
        EXPECT_EQ(Deliver(Wrapped("hall@rooms.chat.test", 0, "forged", "2026-06-01T00:00:00Z", addresses)), "");
    }
    Arrive(Wrapped("hall@rooms.chat.test", 0, "A", "2025-01-01T00:00:00Z", "from='Hall@rooms.chat.test/two'"));
    EXPECT_EQ(TextsIn(Finish(hall)), "A");

    const std::string own = Ask("one@chat.test");
    // The user's own archive holds all conversations, so the same two pairs of addresses are
    // accepted here.
    Arrive(Wrapped("one@chat.test", 1, "B", "2025-01-01T00:00:00Z", kHerald) +
           Wrapped("", 1, "C", "2025-01-01T00:00:00Z", kOwnToFriend));
    EXPECT_EQ(TextsIn(Finish(own)), "BC");
}

TEST_F(ChatArchive, SurplusResultsAreIgnored) {
    const std::string request = Ask("hall@rooms.chat.test");
    // The query asked for 10 messages. Of these 12 results, A and B are beyond that.
    for (const char digit : std::string("0123456789AB")) Arrive(Wrapped("", 0, std::string(1, digit)));
    EXPECT_EQ(TextsIn(Finish(request)), "0123456789");
}

TEST_F(ChatArchive, TimesAreConvertedToUtcAndResultsWithoutATimeAreDropped) {
    const std::string request = Ask("hall@rooms.chat.test");
    // None of these is a valid time: an empty one, 30 February, hour 24, year 0 and an incomplete
    // offset.
    for (const char* stamp :
         {"", "2026-02-30T00:00:00Z", "2026-01-01T24:00:00Z", "0000-01-01T00:00:00Z", "2026-01-01T00:00:00+1"}) {
        Arrive(Wrapped("", 0, "unreadable", stamp));
    }
    Arrive("<message><result xmlns='urn:xmpp:mam:2' queryid='queryID0'/></message>");
    // Both times are just after midnight UTC. A adds half a second, or 5,000,000 units of 100
    // nanoseconds. B adds 199 nanoseconds, which are cut to one unit.
    Arrive(Wrapped("", 0, "A", "2026-01-01T05:30:00.5+05:30") +
           Wrapped("", 0, "B", "2025-12-31T23:00:00.000000199-01:00"));

    const Json::Array messages = Finish(request);
    ASSERT_EQ(TextsIn(messages), "AB");
    EXPECT_EQ(messages[0]["timeStamp"].AsInteger(), 639028224005000000);
    EXPECT_EQ(messages[1]["timeStamp"].AsInteger(), 639028224000000001);
}

TEST_F(ChatArchive, ASentMessageUpdatesTheRecipientsConversationIfItIsNewer) {
    Ask("one@chat.test");
    const auto own = [](const char* text, const char* stamp) {
        return Wrapped("", 0, text, stamp, "from='one@chat.test/phone' to='two@chat.test'");
    };
    // The query is never ended, so the conversation changes as soon as a result arrives. The first
    // result adds it and a newer one updates it, while an equal time changes nothing, unlike in
    // the saved file.
    EXPECT_EQ(Deliver(own("A", "2025-01-02T00:00:00Z")), R"(["OnSessionListUpdate"])");
    EXPECT_EQ(Deliver(own("older", "2025-01-01T00:00:00Z") + own("as old", "2025-01-02T00:00:00Z")), "");
    EXPECT_EQ(Deliver(own("B", "2025-01-03T00:00:00Z")), R"(["OnSessionUpdate",["two@chat.test"]])");
    EXPECT_EQ(chat.GetSessionList()->Size(), 1u);
}

TEST_F(ChatArchive, AFailureReportsTheErrorTextOrElseTheCondition) {
    const auto refuse = [&](std::string_view text) {
        // Ask runs before the answer is built, so each refusal belongs to a new request. Without a
        // text, the condition item-not-found is reported by its name, ItemNotFound.
        return Deliver(
            Format("<iq type='error' id='{0}'><error>{1}<item-not-found "
                   "xmlns='urn:ietf:params:xml:ns:xmpp-stanzas'/></error></iq>",
                   Ask("r"), text));
    };
    EXPECT_EQ(refuse(""), R"(["OnHistoryMessage","r",[],false,"ItemNotFound"])");
    EXPECT_EQ(refuse("<text xmlns='urn:ietf:params:xml:ns:xmpp-stanzas'>Gone</text>"),
              R"(["OnHistoryMessage","r",[],false,"Gone"])");
}

}  // namespace
