#pragma once

#include <set>
#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Describe.h"
#include "base/Result.h"

namespace Packer {

/// A ".subset" file: which characters of an installed font the game takes along.
struct FontSubset {
    /// The characters of a national standard, which lists the common ones first, up to a two-byte code in hex.
    struct Standard {
        std::string encoding;
        std::string lastCode;

        static void Describe(Fields& fields);
    };

    static void Describe(Fields& fields);

    /// What the ranges and standards name together.
    Result<std::set<char32_t>> Characters() const;
    /// The font `file` with only those of `characters` that it has, and the glyphs that they join into.
    Result<Bytes> Cut(ByteView file, const std::set<char32_t>& characters) const;

    std::string source;
    /// Which face of a collection.
    int face = 0;
    /// Code points in hex: "20AC" or "0400-04FF".
    std::vector<std::string> ranges;
    std::vector<Standard> standards;
};

}  // namespace Packer
