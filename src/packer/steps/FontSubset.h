#pragma once

#include <set>
#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Describe.h"
#include "base/Result.h"

namespace Packer {

/// A ".subset" file: lists the characters that the game needs of an installed font.
struct FontSubset {
    /// The characters of a national standard up to a two-byte code in hex. Such standards list common characters first.
    struct Standard {
        std::string encoding;
        std::string lastCode;

        static void Describe(Fields& fields);
    };

    static void Describe(Fields& fields);

    /// Returns the characters of all ranges and standards.
    Result<std::set<char32_t>> Characters() const;
    /// Returns the font `file` reduced to `characters` and the glyphs that combine them.
    Result<Bytes> Cut(ByteView file, const std::set<char32_t>& characters) const;

    std::string source;
    /// The index of the face in a font collection.
    int face = 0;
    /// Code points in hex: "20AC" or "0400-04FF".
    std::vector<std::string> ranges;
    std::vector<Standard> standards;
};

}  // namespace Packer
