#pragma once

#include <set>
#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Describe.h"
#include "base/Result.h"

namespace Packer {

/// The content of a ".subset" file: an installed font, and the characters that the game needs from it.
struct FontSubset {
    /// The characters of a national standard, such as GB2312, up to `lastCode`, a two-byte code in hex. These standards
    /// list common characters first, so `lastCode` leaves out the rare ones.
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
