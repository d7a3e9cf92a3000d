#pragma once

#include <memory>

#include "base/Bytes.h"

/// Immutable bytes that share ownership of their buffer or mapped file. Cheap to copy.
struct SharedBytes {
    std::shared_ptr<const void> owner;
    ByteView view;

    static SharedBytes Own(Bytes bytes) {
        const auto buffer = std::make_shared<const Bytes>(std::move(bytes));
        return {buffer, *buffer};
    }
};
