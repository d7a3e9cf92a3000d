// Uses the `openssl` command as the server: the client and the test server share code, so they could share an error.

#include <gmock/gmock.h>

#include "base/Base64.h"
#include "base/Format.h"
#include "base/Strings.h"
#include "net/link/NetMsgData.h"
#include "net/link/QeltPack.h"
#include "net/tcp/TCPClient.h"
#include "tests/support/ChildProcess.h"
#include "tests/support/RawPeer.h"
#include "tests/support/RecordingHandler.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Qelt::NetMsgData;
using Strings::ToHex;

Bytes Hex(std::string_view digits) { return Strings::FromHex(digits).value(); }

// Owns a fresh RSA key in a temporary folder and runs one command per operation. Binary results
// come back as hexadecimal digits, so one byte is two characters.
class OpenSslCommand {
public:
    OpenSslCommand() { ChildProcess({"openssl", "genrsa", "-out", keyFile_, "1024"}).Finish(); }

    std::string PublicKey() const {
        const std::string line = ChildProcess({"openssl", "rsa", "-in", keyFile_, "-noout", "-modulus"}).ReadLine();
        // The command prints a name, an equals sign and the modulus in hexadecimal, while the XML
        // form wants Base64. AQAB is the Base64 form of 65537, the exponent that the command uses
        // by default.
        return Format("<RSAKeyValue><Modulus>{0}</Modulus><Exponent>AQAB</Exponent></RSAKeyValue>",
                      Base64::Encode(Hex(line.substr(line.find('=') + 1))));
    }

    // The padding and both digests have to match the client's encryption, or the decryption fails.
    std::string DecryptRsa(ByteView cipherText) const {
        return Run({"openssl", "pkeyutl", "-decrypt", "-inkey", keyFile_, "-pkeyopt", "rsa_padding_mode:oaep",
                    "-pkeyopt", "rsa_oaep_md:sha1", "-pkeyopt", "rsa_mgf1_md:sha1"},
                   cipherText);
    }

    // The same 16 bytes serve as the key and as the initial counter. In counter mode encryption
    // and decryption are the same operation.
    std::string EncryptAes(const std::string& keyAndCounter, const std::string& plain) const {
        return Run({"openssl", "enc", "-aes-128-ctr", "-K", keyAndCounter, "-iv", keyAndCounter}, Hex(plain));
    }

private:
    /// Returns the output as hexadecimal digits.
    std::string Run(std::vector<std::string> command, ByteView input) const {
        command.insert(command.end(), {"-in", folder_.Write("input", AsText(input))});
        return ToHex(AsBytes(ChildProcess(command).Finish()));
    }

    TemporaryFolder folder_;
    // Initialized from `folder_`, which therefore has to be declared first.
    std::string keyFile_ = folder_ / "key.pem";
};

TEST(Wire, KeyExchangeAndFramesMatchAnotherImplementation) {
    const OpenSslCommand openssl;
    RawListener listener;
    const auto handler = std::make_shared<RecordingHandler>();
    const auto client = Net::Tcp::Client::TCPClient::Create(handler);
    client->SetPack(std::make_shared<Qelt::QeltPack>());
    client->Connect("127.0.0.1", listener.Port(), openssl.PublicKey());
    RawPeer server = listener.Accept();

    // The length prefix is little-endian: 0x80 is 128, the size of a block encrypted with a
    // 1024-bit key.
    ASSERT_EQ(ToHex(server.Read(4)), "80000000");
    const std::string clientKey = openssl.DecryptRsa(server.Read(128));
    ASSERT_EQ(clientKey.size(), 32u);
    // The lower half of the counter is all ones, so the first increment has to carry into the
    // upper half: ...cdef becomes ...cdf0, followed by zeros.
    const std::string connectionKey = "0123456789abcdefffffffffffffffff";
    // The server's key travels encrypted with the client's key, behind a plain length of 16. From
    // here on, only the server's key is used.
    server.Write(Hex("10000000" + openssl.EncryptAes(clientKey, connectionKey)));
    ASSERT_EQ(handler->WaitForCall("Connected"), "Initialize Connected");

    // The bodies have 5 and 20 bytes. The second body begins inside a cipher block, and the counter overflows at the
    // next block, inside the same body.
    const std::string first = "01000000aa", second = "ffffffff" + std::string(32, 'b');
    // Both bodies share one key stream, and the plain length prefixes take nothing from it. The
    // first body uses bytes 0 to 4 and the second bytes 5 to 24, across the block boundary at 16.
    const std::string stream = openssl.EncryptAes(connectionKey, first + second);
    const std::string frames = "05000000" + stream.substr(0, 10) + "14000000" + stream.substr(10);
    handler->Connection()->Send(NetMsgData::MakeByte(1, Bytes{0xAA}));
    handler->Connection()->Send(NetMsgData::MakeByte(UINT32_MAX, Bytes(16, 0xBB)));
    EXPECT_EQ(ToHex(server.Read(frames.size() / 2)), frames);

    // The same bytes are valid in the other direction, because each direction starts its own key
    // stream from the same key and counter.
    server.Write(Hex(frames));
    EXPECT_THAT(handler->WaitForMessages(2), testing::ElementsAre(Hex(first), Hex(second)));
}

TEST(NetMsgData, SplitsABodyIntoIdAndPayload) {
    // The id is little-endian: d0 49 cf 3f is 0x3FCF49D0, or 1070549456. Four bytes are an id
    // without a payload, and fewer are refused.
    EXPECT_EQ(NetMsgData::FromByte(Hex("d049cf3f08ab")).ToString(), "\nMsgID = 1070549456\nBuff = \n[08, AB]");
    EXPECT_TRUE(NetMsgData::FromByte(Hex("ffffffff")).Buff().empty());
    EXPECT_ANY_THROW(NetMsgData::FromByte(Hex("010203")));
}

}  // namespace
