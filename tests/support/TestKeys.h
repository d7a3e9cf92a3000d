#pragma once

#include "net/crypto/Rsa.h"

/// The key pair of the test servers in this process. Created at the first use and never stored.
inline const Crypto::Rsa::KeyPair& TestKeys() {
    static const auto* const keys = new Crypto::Rsa::KeyPair(Crypto::Rsa::Key());
    return *keys;
}
