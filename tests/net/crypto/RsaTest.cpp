/*
 * Checks RSA with the XML keys from TestKeys. Encryption takes the public key and decryption the
 * private one; the overloads for text encrypt UTF-16 and carry the result as Base64. Encrypt and
 * Decrypt report a failure by an empty result and a log entry, whereas the functions that read
 * keys throw on broken input.
 */
#include "net/crypto/Rsa.h"

#include <gmock/gmock.h>

#include "base/Base64.h"
#include "net/crypto/RsaExtention.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/TestKeys.h"

namespace {

using namespace Crypto;

const std::string& PublicKey() { return TestKeys().xmlPublicKey; }
const std::string& PrivateKey() { return TestKeys().xmlKeys; }

TEST(Rsa, WritesKeysInTheFormThatServersRead) {
    // The 128 bytes of the modulus take 172 characters in Base64; the tags and AQAB take the other
    // 71.
    EXPECT_EQ(PublicKey().size(), 243u);
    EXPECT_EQ(PrivateKey().size(), 915u);
    EXPECT_THAT(PublicKey(),
                testing::MatchesRegex("<RSAKeyValue><Modulus>[^<]+</Modulus><Exponent>AQAB</Exponent></RSAKeyValue>"));
    EXPECT_EQ(RsaExtention::toXmlString(RsaExtention::fromXmlString(PrivateKey()), false), PublicKey());
    EXPECT_ANY_THROW(RsaExtention::toXmlString(RsaExtention::fromXmlString(PublicKey()), true));
}

TEST(Rsa, DistinguishesPublicAndPrivateKeys) {
    // An unknown element is skipped even if it is not Base64, and the order is free. A key with D
    // but no other private part is neither public nor private.
    const struct {
        std::string xml;
        bool isPublic, isPrivate;
    } cases[] = {
        {PublicKey(), true, false},
        {PrivateKey(), false, true},
        {"<RSAKeyValue><Note>!</Note><Exponent>AQAB</Exponent><Modulus>AQ==</Modulus></RSAKeyValue>", true, false},
        {"<RSAKeyValue><Modulus>AQ==</Modulus><Exponent>AQAB</Exponent><D>AQ==</D></RSAKeyValue>", false, false},
        {"<RSAKeyValue><Modulus>AQ==</Modulus></RSAKeyValue>", false, false},
        {"<Key><Modulus>AQ==</Modulus><Exponent>AQAB</Exponent></Key>", false, false},
    };
    for (const auto& [xml, isPublic, isPrivate] : cases) {
        EXPECT_EQ(Rsa::CheckIsPub(xml), isPublic) << xml;
        EXPECT_EQ(Rsa::CheckIsKey(xml), isPrivate) << xml;
    }
    EXPECT_ANY_THROW(Rsa::CheckIsPub("<RSAKeyValue>"));
    // Unlike the unknown Note above, P is part of a key, so content that is not Base64 throws.
    EXPECT_ANY_THROW(Rsa::CheckIsKey("<RSAKeyValue><P>!</P></RSAKeyValue>"));
}

TEST(Rsa, EncryptsUpTo86BytesAndTextsAsUtf16) {
    // Padding takes 42 of the 128 bytes of the modulus, which leaves 86.
    const Bytes longest(86, 7);
    EXPECT_EQ(Rsa::Decrypt(PrivateKey(), Rsa::Encrypt(PublicKey(), longest).value()), longest);
    EXPECT_FALSE(Rsa::Encrypt(PublicKey(), Bytes(87)));

    const std::string cipherText = Rsa::Encrypt(PublicKey(), "a兵").value();
    EXPECT_EQ(Rsa::Decrypt(PrivateKey(), cipherText), "a兵");
    // The text is stored with the low byte of each unit first and no mark in front: a is 0x0061
    // and 兵 is 0x5175.
    EXPECT_EQ(Rsa::Decrypt(PrivateKey(), *Base64::Decode(cipherText)), (Bytes{0x61, 0x00, 0x75, 0x51}));
}

TEST(Rsa, LogsEachFailureOnceAndNeverTheKey) {
    const Bytes cipherText = Rsa::Encrypt(PublicKey(), Bytes(16)).value();
    LogRecorder log;
    EXPECT_FALSE(Rsa::Encrypt("<Key/>", "text"));
    EXPECT_FALSE(Rsa::Encrypt("<RSAKeyValue/>", "text"));
    EXPECT_FALSE(Rsa::Encrypt("<RSAKeyValue><Modulus/><Exponent/></RSAKeyValue>", "text"));
    EXPECT_FALSE(Rsa::Decrypt(PublicKey(), cipherText));
    EXPECT_FALSE(Rsa::Decrypt(PrivateKey().substr(0, 900), cipherText));
    EXPECT_FALSE(Rsa::Decrypt(PrivateKey(), Bytes(128, 1)));
    EXPECT_FALSE(Rsa::Decrypt(PrivateKey(), "not Base64!"));
    EXPECT_EQ(log.Errors().size(), 7u);
    EXPECT_EQ(log.Count("Invalid XML RSA key."), 1);
    // The modulus starts at character 22 of the XML, so these 20 characters are part of it.
    EXPECT_FALSE(log.Contains(PrivateKey().substr(30, 20)));
}

}  // namespace
