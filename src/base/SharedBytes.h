#pragma once

#include <memory>

#include "base/Bytes.h"

/// Immutable bytes in memory or in a mapped file. Copies share the bytes, which are freed with the last copy.
struct SharedBytes {
    std::shared_ptr<const void> owner;
    ByteView view;

    static SharedBytes Own(Bytes bytes) {
        const auto buffer = std::make_shared<const Bytes>(std::move(bytes));
        return {buffer, *buffer};
    }
};
