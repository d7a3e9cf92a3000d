#pragma once

#include "base/ByteReader.h"
#include "base/ByteWriter.h"

namespace Cfg::IO {

/// A record with a binary form. `Read` must read exactly what `Write` writes.
class IBinaryReadWriteable {
public:
    virtual ~IBinaryReadWriteable() = default;
    virtual void Read(ByteReader& reader) = 0;
    virtual void Write(ByteWriter& writer) const = 0;
};

}  // namespace Cfg::IO
