#pragma once

#include <filesystem>
#include <memory>

#include "tests/support/TemporaryFolder.h"

struct ssl_ctx_st;

/// A new self-signed certificate for 127.0.0.1. Its key is only kept in memory.
class TestCertificate {
public:
    TestCertificate();

    /// The certificate as a PEM file, which clients must trust.
    std::filesystem::path File() const { return folder_ / "certificate.pem"; }

    /// A TLS context with the certificate.
    ssl_ctx_st* ServerContext() const { return context_.get(); }

private:
    TemporaryFolder folder_;
    std::shared_ptr<ssl_ctx_st> context_;
};
