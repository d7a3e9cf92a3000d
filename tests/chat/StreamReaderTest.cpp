/*
 * Checks the chat connection from incoming text to server addresses. The first tests feed a stream
 * header and then elements to a StreamReader and compare what it returns. The others run an
 * XmppStream against local sockets on a test clock, and check which domains a TlsSession refuses,
 * the order of parsed service records and the addresses made from them.
 */
#include <gmock/gmock.h>
#include <poll.h>

#include "chat/connection/ServerAddresses.h"
#include "chat/connection/StreamReader.h"
#include "chat/connection/TlsSession.h"
#include "chat/connection/XmppStream.h"
#include "tests/support/RawPeer.h"
#include "tests/support/TestClock.h"
#include "tests/support/WaitUntil.h"

namespace {

using Qelt::Chat::StreamReader;
using testing::ElementsAre;

// The > inside the quoted attribute must not be taken for the end of the tag.
constexpr std::string_view kHeader = "<?xml version='1.0'?><stream:stream xmlns='jabber:client' to='a>b'>";

std::vector<std::string> Read(StreamReader& reader, std::string_view text) {
    std::vector<std::string> elements;
    for (const Qelt::Chat::StreamElement& item : reader.Read(text)) elements.push_back(item.element.ToString());
    return elements;
}

std::string Repeat(std::string_view text, int count) {
    std::string result;
    for (int i = 0; i < count; ++i) result += text;
    return result;
}

// Splits the same text at each position into two reads of a new reader, so that borders fall
// inside tags, entities, quoted values and the CDATA section. The result may not depend on the
// cut, and <late/> is not reported because it follows the end of the stream.
TEST(StreamReaderTest, FindsElementsAcrossPacketBorders) {
    const std::string text = std::string(kHeader) +
                             " <stream:features><a/></stream:features>\n<iq id='/>'/>  <message><body>1 &gt; 0"
                             "<![CDATA[</body>'>]]></body><x xmlns='muc'><y/></x></message></stream:stream><late/>";
    // ToString writes one form whatever the input looked like: double quotes, CDATA as escaped
    // text joined to the text before it, and the inherited namespace muc repeated on <y/>.
    const auto areThese =
        ElementsAre(R"(<features xmlns="http://etherx.jabber.org/streams"><a/></features>)", R"(<iq id="/>"/>)",
                    R"(<message><body>1 &gt; 0&lt;/body&gt;'&gt;</body><x xmlns="muc"><y xmlns="muc"/></x></message>)");
    for (size_t cut = 0; cut < text.size(); ++cut) {
        StreamReader reader;
        std::vector<std::string> elements = Read(reader, text.substr(0, cut));
        for (std::string& element : Read(reader, text.substr(cut))) elements.push_back(std::move(element));
        EXPECT_THAT(elements, areThese) << cut;
        EXPECT_TRUE(reader.HasEnded());
    }
}

TEST(StreamReaderTest, RefusesForbiddenAndMalformedXml) {
    const std::string header(kHeader);
    const std::string texts[] = {"<foo></foo>",
                                 "<html>",
                                 "<!DOCTYPE s [<!ENTITY a 'x'>]>",
                                 header + "<!DOCTYPE s [<!ENTITY a 'x'>]>",
                                 header + "<message><!-- comment --></message>",
                                 header + "<message><?target?></message>",
                                 header + "<message></iq>",
                                 header + "<message a=1/>"};
    for (const std::string& text : texts) {
        StreamReader reader;
        EXPECT_THROW(reader.Read(text), std::runtime_error) << text;
    }
}

TEST(StreamReaderTest, RefusesElementsAboveTheSizeLimit) {
    // The tags <a></a> take 7 bytes, so this filling gives an element of exactly kMaxElementBytes,
    // which is accepted. One more x is refused.
    const std::string full(StreamReader::kMaxElementBytes - std::string_view("<a></a>").size(), 'x');
    // This tag is never closed, so the reader must refuse it while it is still incomplete.
    const std::string attribute = "<a b='" + std::string(StreamReader::kMaxElementBytes, 'x');
    StreamReader reader;
    reader.Read(kHeader);
    EXPECT_EQ(reader.Read("<a>" + full + "</a>").size(), 1u);
    EXPECT_EQ(reader.Read(std::string(StreamReader::kMaxElementBytes, ' ') + "<a/>").size(), 1u);
    for (const std::string& text : {"<a>" + full + "x</a>", attribute, Repeat("<a>", StreamReader::kMaxElementBytes)}) {
        StreamReader fresh;
        fresh.Read(kHeader);
        EXPECT_THROW(fresh.Read(text), std::runtime_error);
    }
}

TEST(StreamReaderTest, IgnoresElementsThatAreNestedTooDeeply) {
    StreamReader reader;
    reader.Read(kHeader);
    // The limit is exclusive: kMaxDepth - 1 levels give the nested element and <b/>, kMaxDepth
    // levels give <b/> alone. The deep element is dropped without an exception, and the same
    // reader goes on.
    for (const int depth : {StreamReader::kMaxDepth - 1, StreamReader::kMaxDepth, 100'000}) {
        const std::string nested = Repeat("<a>", depth) + Repeat("</a>", depth);
        EXPECT_THAT(Read(reader, nested + "<b/>").size(), depth < StreamReader::kMaxDepth ? 2 : 1) << depth;
    }
}

TEST(StreamReaderTest, DoesNotCopyALongNamespaceToEachChild) {
    StreamReader reader;
    reader.Read(kHeader);
    // Each <y/> inherits the namespace of <x>. Written out on 1,000 children, its 100,000
    // characters would take about 100 MB, while the result must stay shorter than the stanza of
    // about 104 kB.
    const std::string children = Repeat("<y/>", 1000);
    const std::string stanza =
        "<message><x xmlns='" + std::string(100'000, 'n') + "'>" + children + "</x><body/></message>";
    const std::vector<std::string> elements = Read(reader, stanza);
    EXPECT_THAT(elements, ElementsAre(testing::EndsWith("<body/></message>")));
    EXPECT_LT(elements[0].size(), stanza.size());
}

TEST(StreamReaderTest, TheStreamPrefixOverridesTheDefaultNamespaceOfItsElementOnly) {
    StreamReader reader;
    reader.Read(kHeader);
    const auto elements = reader.Read("<stream:features xmlns='tls'><starttls/></stream:features>");
    const XmlElement& features = elements.at(0).element;
    // The prefix decides the namespace of the element itself, although the tag also has
    // xmlns='tls'. The child has no prefix and inherits tls.
    EXPECT_EQ(features.Attribute("xmlns"), Qelt::Chat::kStreamNamespace);
    EXPECT_EQ(features.children.at(0).Attribute("xmlns"), "tls");
}

TEST(XmppStreamTest, TriesTheNextAddressIfOneIsSilentOrRefuses) {
    struct IgnoringListener : Qelt::Chat::XmppStream::Listener {
        void OnLoggedIn() override {}
        void OnRead(std::string_view) override {}
        void OnWritten(std::string_view) override {}
        void OnStanza(XmlElement) override {}
    } listener;
    const auto addressOf = [](int port) { return Net::IPEndPoint(Net::IPAddress::Loopback(), port); };

    // The system ignores further connects while the queue of a listening socket is full.
    const OwnPort silent;
    Net::SocketHandle fullQueue(Net::AddressFamily::IPv4);
    fullQueue.Listen(addressOf(silent.Number()), /*backlog=*/0);
    // Fills the queue, and has to stay connected so that the stream gets no answer from this port.
    const RawPeer waiting = RawPeer::ConnectTo(silent.Number());
    const OwnPort closed;
    RawListener server;

    // Installed before the stream exists, so that the wait for the silent address passes by
    // Advance and not in real time.
    TestClock& clock = TestClock::Install();
    Qelt::Chat::XmppStream stream({.domain = "chat.test"},
                                  {addressOf(silent.Number()), addressOf(closed.Number()), addressOf(server.Port())},
                                  listener);
    clock.Advance(10);
    stream.Work({});
    EXPECT_TRUE(WaitUntil([&] {
        // The descriptor is asked for in each round because the stream may change sockets with the
        // address. poll also reports a refused connect, as an error event, so Work is told of that
        // too.
        pollfd socket{.fd = stream.Descriptor(), .events = POLLOUT};
        stream.Work({.write = poll(&socket, 1, 0) > 0});
        return !stream.HasUnsent();
    }));
    EXPECT_EQ(AsText(server.Accept().Read(5)), "<?xml");
}

TEST(TlsSessionTest, RefusesDomainsThatWouldMatchForeignCertificates) {
    for (const char* domain : {"", ".chat.test"}) EXPECT_THROW(Qelt::Chat::TlsSession{domain}, std::invalid_argument);
}

TEST(ServiceRecordsTest, AreReadInTheOrderInWhichToTryThem) {
    using namespace std::string_literals;
    const auto record = [](char priority, char weight, char port, char host) {
        return "\xC0\x0C\0\x21\0\x01\0\0\0\x3C\0\x09\0"s + priority + '\0' + weight + '\0' + port + '\x01' + host +
               '\0';
    };
    const std::string answer = "\0\x01\x81\x80\0\x01\0\x03\0\0\0\0\x01q\0\0\x21\0\x01"s + record(2, 9, 1, 'a') +
                               record(1, 3, 2, 'b') + record(1, 7, 3, 'c');
    // A lower priority comes first, and within one priority the higher weight: c (1, 7), b (1, 3),
    // a (2, 9).
    std::string order;
    for (const auto& server : Qelt::Chat::ReadServiceRecords(AsBytes(answer))) {
        order += server.host + std::to_string(server.port);
    }
    EXPECT_EQ(order, "c3b2a1");
    // A cut answer yields no servers at all, even where its first records are complete.
    for (size_t size = 0; size < answer.size(); ++size) {
        EXPECT_TRUE(Qelt::Chat::ReadServiceRecords(AsBytes(answer).first(size)).empty());
    }
}

TEST(ServerAddressesTest, SkipServersThatAreUnknown) {
    // The name is too long for a lookup.
    const std::string unknown(300, 'x');
    const auto addresses = Qelt::Chat::AddressesOf(
        {{.port = 1, .host = unknown}, {.port = 2, .host = "::1"}, {.port = 3, .host = unknown}});
    EXPECT_THAT(addresses, ElementsAre(Net::IPEndPoint(*Net::IPAddress::TryParse("::1"), 2)));
    EXPECT_THROW(Qelt::Chat::AddressesOf({{.port = 1, .host = unknown}}), std::runtime_error);
}

}  // namespace
