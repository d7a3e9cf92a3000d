#include "tests/support/web/TestCertificate.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

namespace {

constexpr long kSecondsPerDay = 24 * 60 * 60;

void AddExtension(X509* certificate, int kind, const char* value) {
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
    // Appends a copy at the end, so the extension made here must still be freed.
    X509_add_ext(certificate, extension, -1);
    X509_EXTENSION_free(extension);
}

std::shared_ptr<X509> SelfSign(EVP_PKEY* key, const std::string& commonName) {
    const std::shared_ptr<X509> certificate(X509_new(), X509_free);
    X509_set_version(certificate.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
    // Starting a day in the past allows for clocks that differ.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -kSecondsPerDay);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 30 * kSecondsPerDay);
    X509_set_pubkey(certificate.get(), key);

    X509_NAME* name = X509_get_subject_name(certificate.get());
    const auto* letters = reinterpret_cast<const unsigned char*>(commonName.c_str());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, letters, -1, -1, 0);
    // Issuer and subject are the same because the certificate signs itself. The signature covers
    // all fields, so signing must come last.
    X509_set_issuer_name(certificate.get(), name);
    AddExtension(certificate.get(), NID_basic_constraints, "critical,CA:TRUE");
    AddExtension(certificate.get(), NID_subject_alt_name, "IP:127.0.0.1");
    X509_sign(certificate.get(), key, EVP_sha256());
    return certificate;
}

}  // namespace

TestCertificate::TestCertificate() : context_(SSL_CTX_new(TLS_server_method()), SSL_CTX_free) {
    const std::shared_ptr<EVP_PKEY> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const auto certificate = SelfSign(key.get(), folder_.Path().filename());
    const std::shared_ptr<BIO> file(BIO_new_file(File().c_str(), "w"), BIO_free);
    // The context keeps its own references to certificate and key. The file is closed, and thus
    // complete, when the constructor ends.
    if (!SSL_CTX_use_certificate(context_.get(), certificate.get()) ||
        !SSL_CTX_use_PrivateKey(context_.get(), key.get()) || !PEM_write_bio_X509(file.get(), certificate.get())) {
        throw std::runtime_error("cannot make a test certificate");
    }
}
