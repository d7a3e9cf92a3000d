#include <gmock/gmock.h>

#include "chat/connection/ServerAddresses.h"
#include "chat/connection/StreamReader.h"
#include "chat/connection/TlsSession.h"

namespace {

using Qelt::Chat::StreamReader;
using testing::ElementsAre;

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

TEST(StreamReaderTest, FindsElementsAcrossPacketBorders) {
    const std::string text = std::string(kHeader) +
                             " <stream:features><a/></stream:features>\n<iq id='/>'/>  <message><body>1 &gt; 0"
                             "<![CDATA[</body>'>]]></body><x xmlns='muc'><y/></x></message></stream:stream><late/>";
    const auto areThese = ElementsAre(
        R"(<features xmlns="http://etherx.jabber.org/streams">)"
        R"(<a xmlns="http://etherx.jabber.org/streams"/></features>)",
        R"(<iq id="/>"/>)",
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
    const std::string full(StreamReader::kMaxElementBytes - std::string_view("<a></a>").size(), 'x');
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
    for (const int depth : {StreamReader::kMaxDepth - 1, StreamReader::kMaxDepth, 100'000}) {
        const std::string nested = Repeat("<a>", depth) + Repeat("</a>", depth);
        EXPECT_THAT(Read(reader, nested + "<b/>").size(), depth < StreamReader::kMaxDepth ? 2 : 1) << depth;
    }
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
    std::string order;
    for (const auto& server : Qelt::Chat::ReadServiceRecords(AsBytes(answer))) {
        order += server.host + std::to_string(server.port);
    }
    EXPECT_EQ(order, "c3b2a1");
    for (size_t size = 0; size < answer.size(); ++size) {
        EXPECT_TRUE(Qelt::Chat::ReadServiceRecords(AsBytes(answer).first(size)).empty());
    }
}

}  // namespace
