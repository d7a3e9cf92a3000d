#pragma once

#include "base/Bytes.h"
#include "engine/object/Asset.h"

/// The bytes of a file that has no other asset type.
class TextAsset : public Asset {
public:
    explicit TextAsset(Bytes bytes = {}) : bytes_(std::move(bytes)) {}

    const Bytes& Data() const { return bytes_; }
    std::string Text() const;

private:
    Bytes bytes_;
};
