#include "net/transport/DefaultKeys.h"

#include <stdexcept>

#include "base/Format.h"
#include "core/BuildConfig.h"
#include "net/crypto/Rsa.h"

namespace Net::Common {
namespace {

const ConfigKey<std::string> kDefaultRsaPub("default_rsa_pub");
const ConfigKey<std::string> kDefaultRsaKey("default_rsa_key");

}  // namespace

std::string DefaultPublicKey() { return kDefaultRsaPub.Get(); }

std::string DefaultPrivateKey() { return kDefaultRsaKey.Get(); }

std::string CheckedPublicKey(const std::string& key) {
    std::string chosen = key.empty() ? DefaultPublicKey() : key;
    if (!chosen.empty() && Crypto::Rsa::CheckIsPub(chosen)) return chosen;
    // Do not show the key, because it may be a private key that was passed by mistake.
    throw std::invalid_argument(Format("RsaPub error {0}", chosen.empty() ? "(no key is set)" : "(not a public key)"));
}

std::string CheckedPrivateKey(const std::string& key) {
    std::string chosen = key.empty() ? DefaultPrivateKey() : key;
    if (chosen.empty() || !Crypto::Rsa::CheckIsKey(chosen)) throw std::invalid_argument("RasKey error");
    return chosen;
}

}  // namespace Net::Common
