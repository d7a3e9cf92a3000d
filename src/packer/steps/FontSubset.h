#pragma once

#include <set>
#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Describe.h"
#include "base/Result.h"

namespace Packer {

/// The content of a ".subset" file: the path of an installed font, and the characters to include.
struct FontSubset {
    /// Includes the characters of a national standard up to `lastCode`. Common characters come first in these
    /// standards.
    struct Standard {
        /// The name of the encoding for `iconv`, for example "GB2312".
        std::string encoding;
        /// The code of the last character to include: two bytes in hex, for example "F7FE".
        std::string lastCode;

        static void Describe(Fields& fields);
    };

    static void Describe(Fields& fields);

    Result<std::set<char32_t>> Characters() const;
    /// Returns a copy of the font `file` with only the glyphs for `characters` and their combinations.
    Result<Bytes> Cut(ByteView file, const std::set<char32_t>& characters) const;

    std::string source;
    /// The index of the face in a font collection.
    int face = 0;
    /// Code points in hex: "20AC" or "0400-04FF".
    std::vector<std::string> ranges;
    std::vector<Standard> standards;
};

}  // namespace Packer
