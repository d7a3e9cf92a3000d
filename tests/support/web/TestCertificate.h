#pragma once

#include <filesystem>
#include <memory>

#include "tests/support/TemporaryFolder.h"

struct ssl_ctx_st;

/// A self-signed certificate for 127.0.0.1, made on the spot. Its key never leaves memory.
class TestCertificate {
public:
    TestCertificate();

    /// The certificate as PEM, for a client to trust.
    std::filesystem::path File() const { return folder_ / "certificate.pem"; }

    /// A TLS context that presents the certificate.
    ssl_ctx_st* ServerContext() const { return context_.get(); }

private:
    TemporaryFolder folder_;
    std::shared_ptr<ssl_ctx_st> context_;
};
