/*
 * Performs RSA operations through OpenSSL, with keys that arrive as XML text. Each operation on
 * such a key parses it with `RsaExtention`, builds a native key with `Import` and drops that key
 * on return, so calls share no key. `Transform` is the common path of encryption and decryption,
 * and the text overloads wrap it in UTF-16 and Base64. Encryption and decryption turn exceptions
 * into an empty result, whereas the other operations let them reach the caller.
 */
#include "net/crypto/Rsa.h"

#include <openssl/core_names.h>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>
#include <openssl/rsa.h>

#include <stdexcept>
#include <vector>

#include "base/Base64.h"
#include "base/Guard.h"
#include "base/Owned.h"
#include "base/Utf.h"
#include "net/crypto/OpenSsl.h"
#include "net/crypto/RsaExtention.h"

namespace Crypto {
namespace {

using BigNumber = Owned<BIGNUM, BN_clear_free>;
using NativeKey = Owned<EVP_PKEY, EVP_PKEY_free>;
using KeyContext = Owned<EVP_PKEY_CTX, EVP_PKEY_CTX_free>;
using DigestContext = Owned<EVP_MD_CTX, EVP_MD_CTX_free>;

// The modulus length of generated keys: 128 * 8 = 1024 bits. Imported keys may have another size,
// because the output buffers are sized from the key itself.
constexpr size_t kKeyBytes = 128;

struct NativeNumber {
    const char* name;
    /// The number's length in an exported key. Shorter numbers get leading zeros, because other programs require this
    /// length.
    size_t bytes;
};

// The order must match `RsaParameters::numbers` and the element names in `RsaExtention.cpp`,
// because the three are joined by index alone. OpenSSL's default exponent 65537 is 01 00 01 and
// fills its 3 bytes exactly.
constexpr NativeNumber kNativeNumbers[RsaParameters::kCount] = {
    {OSSL_PKEY_PARAM_RSA_N, kKeyBytes},
    {OSSL_PKEY_PARAM_RSA_E, 3},
    {OSSL_PKEY_PARAM_RSA_FACTOR1, kKeyBytes / 2},
    {OSSL_PKEY_PARAM_RSA_FACTOR2, kKeyBytes / 2},
    {OSSL_PKEY_PARAM_RSA_EXPONENT1, kKeyBytes / 2},
    {OSSL_PKEY_PARAM_RSA_EXPONENT2, kKeyBytes / 2},
    {OSSL_PKEY_PARAM_RSA_COEFFICIENT1, kKeyBytes / 2},
    {OSSL_PKEY_PARAM_RSA_D, kKeyBytes},
};

// The OpenSSL calls that differ between encryption and decryption. `activity` becomes the start of
// the error text.
struct Direction {
    int (*start)(EVP_PKEY_CTX*);
    int (*apply)(EVP_PKEY_CTX*, uint8_t* output, size_t* outputSize, const uint8_t* input, size_t inputSize);
    const char* activity;
};

constexpr Direction kEncrypting{EVP_PKEY_encrypt_init, EVP_PKEY_encrypt, "RSA encryption"};
constexpr Direction kDecrypting{EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, "RSA decryption"};

Owned<OSSL_PARAM, OSSL_PARAM_free> ToNativeParameters(const RsaParameters& key) {
    const Owned<OSSL_PARAM_BLD, OSSL_PARAM_BLD_free> builder(OSSL_PARAM_BLD_new());
    // The builder stores only pointers to the numbers until `OSSL_PARAM_BLD_to_param` copies them,
    // so the numbers must stay alive until the end of this function.
    std::vector<BigNumber> borrowedByBuilder;
    for (size_t number = 0; number < RsaParameters::kCount; ++number) {
        const std::optional<Bytes>& bytes = key.numbers[number];
        // A public key has no private numbers. They are left out, not passed as zeros.
        if (!bytes) continue;
        const BigNumber& value = borrowedByBuilder.emplace_back(BN_bin2bn(bytes->data(), bytes->size(), nullptr));
        CheckOpenSsl(OSSL_PARAM_BLD_push_BN(builder.get(), kNativeNumbers[number].name, value.get()), "Loading a key");
    }
    return Owned<OSSL_PARAM, OSSL_PARAM_free>(OSSL_PARAM_BLD_to_param(builder.get()));
}

NativeKey Import(const RsaParameters& key) {
    const KeyContext context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
    CheckOpenSsl(EVP_PKEY_fromdata_init(context.get()), "Loading a key");
    EVP_PKEY* imported = nullptr;
    // The parameters are a temporary that lives until the end of this statement, which is long
    // enough because the new key keeps its own copies. The selection for key pairs also accepts a
    // key that has only the public numbers.
    CheckOpenSsl(EVP_PKEY_fromdata(context.get(), &imported, EVP_PKEY_KEYPAIR, ToNativeParameters(key).get()),
                 "Loading a key");
    return NativeKey(imported);
}

Bytes Export(const NativeKey& key, const NativeNumber& number) {
    // Must start as null, so that OpenSSL allocates the number. The caller then owns it, hence the
    // `BigNumber` below.
    BIGNUM* exported = nullptr;
    CheckOpenSsl(EVP_PKEY_get_bn_param(key.get(), number.name, &exported), "Reading a key");
    const BigNumber value(exported);
    Bytes bytes(number.bytes);
    // Pads on the left with zeros. A number that needs more than `number.bytes` bytes makes this
    // call fail and is not cut off.
    CheckOpenSsl(BN_bn2binpad(value.get(), bytes.data(), bytes.size()), "Reading a key");
    return bytes;
}

Bytes Transform(const Direction& direction, const std::string& xmlKey, ByteView input) {
    const NativeKey key = Import(RsaExtention::fromXmlString(xmlKey));
    const KeyContext context(EVP_PKEY_CTX_new_from_pkey(nullptr, key.get(), nullptr));
    CheckOpenSsl(direction.start(context.get()), direction.activity);
    // OAEP with SHA-1 takes 2 * 20 + 2 = 42 bytes of each message. A 1024-bit key thus encrypts at
    // most 128 - 42 = 86 bytes, or 43 UTF-16 units, and longer input fails.
    CheckOpenSsl(EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_OAEP_PADDING), direction.activity);
    CheckOpenSsl(EVP_PKEY_CTX_set_rsa_oaep_md(context.get(), EVP_sha1()), direction.activity);

    Bytes output(EVP_PKEY_get_size(key.get()));
    size_t size = output.size();
    // A null output pointer would make OpenSSL report only the size, so an empty buffer counts as
    // a failure. The comparison with 0 is needed because `&&` would otherwise turn a negative
    // error code into true.
    CheckOpenSsl(
        !output.empty() && direction.apply(context.get(), output.data(), &size, input.data(), input.size()) > 0,
        direction.activity);
    // The buffer has the size of the key, but a decrypted message is shorter. `size` now holds the
    // real length.
    output.resize(size);
    return output;
}

Bytes ToUtf16Bytes(std::string_view text) {
    Bytes bytes;
    // Writes the low byte first: the unit 0x20AC becomes AC 20.
    for (const char16_t unit : Utf::ToUtf16(text)) bytes.insert(bytes.end(), {uint8_t(unit), uint8_t(unit >> 8)});
    return bytes;
}

std::string FromUtf16Bytes(ByteView bytes) {
    std::u16string units;
    for (; bytes.size() >= 2; bytes = bytes.subspan(2)) units += static_cast<char16_t>(bytes[0] | bytes[1] << 8);
    // One byte left over at the end is not a whole unit, so the text gets a replacement character
    // for it.
    if (!bytes.empty()) Utf::Append(units, Utf::kReplacement);
    return Utf::ToUtf8(units);
}

// If `work` throws, the assignment never happens and the result stays empty.
template <class Work>
auto NoneOnFailure(Work work) {
    std::optional<decltype(work())> result;
    Guard([&] { result = work(); });
    return result;
}

// The count selects the kind of key: a document with all eight numbers is not a public key, and
// one that lacks only `D` is neither kind. A foreign root gives false.
bool HasExactly(const std::string& xml, size_t count) {
    const auto key = RsaExtention::TryFromXmlString(xml);
    return key && key->HasExactly(count);
}

}  // namespace

Rsa::KeyPair Rsa::Key() {
    const NativeKey made(EVP_RSA_gen(kKeyBytes * 8));
    CheckOpenSsl(made != nullptr, "Making a key");
    RsaParameters key;
    for (size_t number = 0; number < RsaParameters::kCount; ++number) {
        // Fills all eight numbers, so both documents below come from the same key and share the
        // modulus and exponent.
        key.numbers[number] = Export(made, kNativeNumbers[number]);
    }
    return {RsaExtention::toXmlString(key, /*includePrivateParameters=*/true),
            RsaExtention::toXmlString(key, /*includePrivateParameters=*/false)};
}

std::optional<Bytes> Rsa::Encrypt(const std::string& xmlPublicKey, ByteView data) {
    return NoneOnFailure([&] { return Transform(kEncrypting, xmlPublicKey, data); });
}

std::optional<Bytes> Rsa::Decrypt(const std::string& xmlPrivateKey, ByteView data) {
    return NoneOnFailure([&] { return Transform(kDecrypting, xmlPrivateKey, data); });
}

std::optional<std::string> Rsa::Encrypt(const std::string& xmlPublicKey, std::string_view text) {
    return NoneOnFailure([&] { return Base64::Encode(Transform(kEncrypting, xmlPublicKey, ToUtf16Bytes(text))); });
}

std::optional<std::string> Rsa::Decrypt(const std::string& xmlPrivateKey, std::string_view base64) {
    return NoneOnFailure([&] {
        const std::optional<Bytes> cipherText = Base64::Decode(base64);
        // Throws inside the guarded work, so that bad Base64 ends like a failed decryption.
        if (!cipherText) throw std::invalid_argument("The cipher text is not Base64.");
        return FromUtf16Bytes(Transform(kDecrypting, xmlPrivateKey, *cipherText));
    });
}

Bytes Rsa::Sign(const std::string& xmlPrivateKey, ByteView data) {
    const NativeKey key = Import(RsaExtention::fromXmlString(xmlPrivateKey));
    const DigestContext context(EVP_MD_CTX_new());
    // Sets no padding, so OpenSSL's default for RSA signatures applies. `Verify` relies on the
    // same default and digest, so change both together.
    CheckOpenSsl(EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()), "Signing");
    // An RSA signature is as long as the modulus, 128 bytes for a 1024-bit key, so the buffer
    // needs no resizing afterwards.
    Bytes signature(EVP_PKEY_get_size(key.get()));
    size_t size = signature.size();
    CheckOpenSsl(EVP_DigestSign(context.get(), signature.data(), &size, data.data(), data.size()), "Signing");
    return signature;
}

bool Rsa::Verify(const std::string& xmlPublicKey, ByteView data, ByteView signature) {
    const NativeKey key = Import(RsaExtention::fromXmlString(xmlPublicKey));
    const DigestContext context(EVP_MD_CTX_new());
    CheckOpenSsl(EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()), "Verifying");
    // Any result except 1 means that the signature does not fit, including a signature of the
    // wrong length.
    const bool fits =
        EVP_DigestVerify(context.get(), signature.data(), signature.size(), data.data(), data.size()) == 1;
    // A mismatch can leave entries in the thread's error queue. `CheckOpenSsl` reads the oldest
    // entry, so it would report them as the reason for a later, unrelated failure.
    ERR_clear_error();
    return fits;
}

bool Rsa::CheckIsPub(const std::string& xml) { return HasExactly(xml, RsaParameters::kPublicCount); }

bool Rsa::CheckIsKey(const std::string& xml) { return HasExactly(xml, RsaParameters::kCount); }

}  // namespace Crypto
