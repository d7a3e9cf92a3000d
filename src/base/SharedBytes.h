#pragma once

#include <memory>

#include "base/Bytes.h"

/// Bytes that never change, with a share in whatever holds them: a buffer or a mapped file. Cheap to copy.
struct SharedBytes {
    std::shared_ptr<const void> owner;
    ByteView view;

    static SharedBytes Own(Bytes bytes) {
        const auto buffer = std::make_shared<const Bytes>(std::move(bytes));
        return {buffer, *buffer};
    }
};
