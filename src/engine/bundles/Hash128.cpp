/*
 * Computes MD5 hashes and converts them to and from hexadecimal text.
 */
#include "engine/bundles/Hash128.h"

#include "base/Digest.h"
#include "base/Strings.h"

Hash128 Hash128::Of(ByteView content) {
    Hash128 hash;
    std::ranges::copy(Digest::Md5(content), hash.bytes_.begin());
    return hash;
}

Hash128 Hash128::Parse(std::string_view digits) {
    Hash128 hash;
    const std::optional<Bytes> bytes = Strings::FromHex(digits);
    // The size check keeps the copy inside the array: 34 digits would give 17 bytes.
    if (bytes && bytes->size() == hash.bytes_.size()) std::ranges::copy(*bytes, hash.bytes_.begin());
    return hash;
}

std::string Hash128::ToString() const { return Strings::ToHex(bytes_); }
