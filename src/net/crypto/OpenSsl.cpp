#include "net/crypto/OpenSsl.h"

#include <openssl/crypto.h>
#include <openssl/err.h>

#include <stdexcept>

#include "base/Format.h"

namespace Crypto {
namespace {

// Prevents OpenSSL from freeing its state when the process exits. The socket thread is never joined, and may still use
// OpenSSL during the exit.
[[maybe_unused]] const int kHasNoExitHandler = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

}  // namespace

void CheckOpenSsl(int result, const char* activity) {
    if (result > 0) return;
    const char* reason = ERR_reason_error_string(ERR_peek_error());
    ERR_clear_error();
    throw std::runtime_error(Format("{0}: {1}", activity, reason ? reason : "failed"));
}

}  // namespace Crypto
