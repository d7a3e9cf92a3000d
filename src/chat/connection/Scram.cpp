/*
 * Performs the client's side of a SCRAM login, which proves knowledge of the password without
 * sending it. The calls have a fixed order: FirstMessage, FinalMessage with the server's
 * challenge, then IsServerAuthentic with the server's last message. FinalMessage stores the
 * signature expected from the server, so an object serves one login only.
 */
#include "chat/connection/Scram.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <stdexcept>

#include "base/Base64.h"
#include "base/Strings.h"

namespace Qelt::Chat {
namespace {

/// The maximum number of hash rounds that the server may demand. Without this limit, a hostile server could keep the
/// client busy for minutes. Most servers demand only a few thousand rounds.
constexpr int kMaxRounds = 1'000'000;

const EVP_MD* DigestOf(std::string_view mechanism) {
    if (mechanism == "SCRAM-SHA-512") return EVP_sha512();
    // Any other name falls back to SHA-1, so the caller must offer only mechanisms that are
    // handled here.
    return mechanism == "SCRAM-SHA-256" ? EVP_sha256() : EVP_sha1();
}

/// Returns the value of an attribute such as "r=", or nothing if the message has none.
std::optional<std::string_view> ScramAttribute(std::string_view message, std::string_view name) {
    for (const std::string_view attribute : Strings::Split(message, ',')) {
        // Cuts off the name only, so "=" padding at the end of a Base64 value survives.
        if (attribute.starts_with(name)) return attribute.substr(name.size());
    }
    return std::nullopt;
}

/// True if the message demands an extension. This client supports no extensions and must refuse the message.
bool HasMandatoryExtension(std::string_view message) { return ScramAttribute(message, "m=").has_value(); }

}  // namespace

Scram::Scram(std::string mechanism, std::string_view userName, std::string password, std::string nonce)
    : mechanism_(std::move(mechanism)),
      password_(std::move(password)),
      nonce_(std::move(nonce)),
      firstMessageBare_("n=" + Strings::ReplaceAll(Strings::ReplaceAll(userName, "=", "=3D"), ",", "=2C") +
                        ",r=" + nonce_) {}

std::string Scram::FirstMessage() const { return "n,," + firstMessageBare_; }

std::optional<std::string> Scram::FinalMessage(std::string_view challenge) {
    const std::string_view nonce = ScramAttribute(challenge, "r=").value_or("");
    const std::optional<Bytes> salt = Base64::Decode(ScramAttribute(challenge, "s=").value_or(""));
    const int rounds = Strings::ParseNumber<int>(ScramAttribute(challenge, "i=").value_or("")).value_or(0);
    // The server must extend the nonce of this login, or the challenge belongs to another
    // exchange. A missing or unreadable round count becomes 0 and is refused.
    const bool isSound = nonce.starts_with(nonce_) && salt && !salt->empty() && rounds > 0 && rounds <= kMaxRounds &&
                         !HasMandatoryExtension(challenge);
    if (!isSound || !serverSignature_.empty()) return std::nullopt;

    const EVP_MD* digest = DigestOf(mechanism_);
    Bytes key(EVP_MD_get_size(digest));
    if (!PKCS5_PBKDF2_HMAC(password_.data(), static_cast<int>(password_.size()), salt->data(),
                           static_cast<int>(salt->size()), rounds, digest, static_cast<int>(key.size()), key.data())) {
        throw std::runtime_error("hashing the password failed");
    }
    // The "c=" value stands for the "n,," that FirstMessage sends, so change them together.
    const std::string answer = "c=biws,r=" + std::string(nonce);
    // Both sides sign this text, so it must match the exchanged messages byte for byte.
    const std::string exchange = firstMessageBare_ + ',' + std::string(challenge) + ',' + answer;
    serverSignature_ = Sign(Sign(key, "Server Key"), exchange);

    Bytes proof = Sign(key, "Client Key");
    Bytes storedKey(proof.size());
    EVP_Digest(proof.data(), proof.size(), storedKey.data(), nullptr, digest, nullptr);
    const Bytes signature = Sign(storedKey, exchange);
    // The server knows storedKey and can compute the same signature. It undoes the XOR, hashes the
    // result and compares it with storedKey.
    for (size_t i = 0; i < proof.size(); ++i) proof[i] ^= signature[i];
    return answer + ",p=" + Base64::Encode(proof);
}

bool Scram::IsServerAuthentic(std::string_view serverFinal) const {
    // Before FinalMessage has succeeded there is no signature to compare with. The check keeps an
    // empty "v=" from matching an empty signature.
    return !serverSignature_.empty() && !HasMandatoryExtension(serverFinal) &&
           Base64::Decode(ScramAttribute(serverFinal, "v=").value_or("")) == serverSignature_;
}

Bytes Scram::Sign(ByteView key, std::string_view text) const {
    const EVP_MD* digest = DigestOf(mechanism_);
    Bytes signature(EVP_MD_get_size(digest));
    const ByteView data = AsBytes(text);
    if (!HMAC(digest, key.data(), static_cast<int>(key.size()), data.data(), data.size(), signature.data(), nullptr)) {
        throw std::runtime_error("signing the login failed");
    }
    return signature;
}

}  // namespace Qelt::Chat
