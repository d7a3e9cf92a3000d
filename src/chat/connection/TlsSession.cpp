#include "chat/connection/TlsSession.h"

#include <openssl/err.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <array>
#include <stdexcept>

#include "base/Owned.h"
#include "core/BuildConfig.h"
#include "net/crypto/OpenSsl.h"

namespace Qelt::Chat {
namespace {

using Crypto::CheckOpenSsl;

using Context = Owned<SSL_CTX, SSL_CTX_free>;
using Session = Owned<SSL, SSL_free>;

Context NewContext() {
    Context context(SSL_CTX_new(TLS_client_method()));
    if (!context) throw std::bad_alloc();
    SSL_CTX_set_min_proto_version(context.get(), TLS1_2_VERSION);
    SSL_CTX_set_default_verify_paths(context.get());
    if (const std::string file = ConfigKeys::kCaFile.Get(); !file.empty()) {
        CheckOpenSsl(SSL_CTX_load_verify_locations(context.get(), file.c_str(), nullptr), "reading the ca_file");
    }
    return context;
}

Session NewSession(const std::string& domain) {
    // With an empty name, OpenSSL would accept a trusted certificate of any domain. With a name such as ".example.com",
    // OpenSSL would accept the certificates of subdomains.
    if (domain.empty() || domain.starts_with('.')) throw std::invalid_argument("invalid chat domain: '" + domain + "'");
    Session session(SSL_new(NewContext().get()));
    if (!session) throw std::bad_alloc();
    SSL* const ssl = session.get();
    CheckOpenSsl(SSL_set1_host(ssl, domain.c_str()), "setting the domain of the certificate");
    SSL_set_hostflags(ssl, X509_CHECK_FLAG_NO_PARTIAL_WILDCARDS);
    SSL_set_verify(ssl, SSL_VERIFY_PEER, nullptr);
    SSL_set_tlsext_host_name(ssl, domain.c_str());
    SSL_set_mode(ssl, SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER);
    SSL_set_bio(ssl, BIO_new(BIO_s_mem()), BIO_new(BIO_s_mem()));
    SSL_set_connect_state(ssl);
    return session;
}

}  // namespace

TlsSession::TlsSession(const std::string& domain) : ssl_(NewSession(domain).release()) {}

TlsSession::~TlsSession() { SSL_free(ssl_); }

std::string TlsSession::Decrypt(ByteView received) {
    ERR_clear_error();
    BIO_write(SSL_get_rbio(ssl_), received.data(), static_cast<int>(received.size()));
    std::string text;
    std::array<char, 4096> piece;
    int size = 0;
    while ((size = SSL_read(ssl_, piece.data(), piece.size())) > 0) text.append(piece.data(), size);
    ThrowIfFailed(size);
    Encrypt({});
    return text;
}

void TlsSession::Encrypt(std::string_view text) {
    unencrypted_ += text;
    if (unencrypted_.empty()) return;
    ERR_clear_error();
    const int result = SSL_write(ssl_, unencrypted_.data(), static_cast<int>(unencrypted_.size()));
    ThrowIfFailed(result);
    if (result > 0) unencrypted_.clear();
}

std::string TlsSession::TakeOutput() {
    BIO* const output = SSL_get_wbio(ssl_);
    std::string bytes(BIO_pending(output), 0);
    BIO_read(output, bytes.data(), static_cast<int>(bytes.size()));
    return bytes;
}

bool TlsSession::HasEnded() const { return (SSL_get_shutdown(ssl_) & SSL_RECEIVED_SHUTDOWN) != 0; }

void TlsSession::ThrowIfFailed(int result) const {
    const int error = SSL_get_error(ssl_, result);
    if (error == SSL_ERROR_NONE || error == SSL_ERROR_WANT_READ || error == SSL_ERROR_ZERO_RETURN) return;
    if (const long verdict = SSL_get_verify_result(ssl_); verdict != X509_V_OK) {
        throw std::runtime_error(std::string("the server's certificate is not trusted: ") +
                                 X509_verify_cert_error_string(verdict));
    }
    CheckOpenSsl(result, "the link cannot be encrypted");
}

}  // namespace Qelt::Chat
