#pragma once

#include "base/ByteReader.h"
#include "base/ByteWriter.h"

namespace Cfg::IO {

/// A record that writes its own fields and reads the same ones back.
class IBinaryReadWriteable {
public:
    virtual ~IBinaryReadWriteable() = default;
    virtual void Read(ByteReader& reader) = 0;
    virtual void Write(ByteWriter& writer) const = 0;
};

}  // namespace Cfg::IO
