#pragma once

#include "net/crypto/Rsa.h"

/// The key pair of this process's test servers, made at first use: none is ever stored.
inline const Crypto::Rsa::KeyPair& TestKeys() {
    static const auto* const keys = new Crypto::Rsa::KeyPair(Crypto::Rsa::Key());
    return *keys;
}
