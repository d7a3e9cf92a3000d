#pragma once

#include <string>
#include <vector>

#include "base/ByteReader.h"
#include "base/ByteWriter.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector4.h"
#include "map/geometry/Rect2D.h"

/// Reads and writes the basic values of map files, in little-endian byte order. Reading throws if the data ends too
/// early or is invalid.
namespace Qelt::Map::Utils {

inline bool ReadBool(ByteReader& reader) { return reader.Read<uint8_t>() != 0; }
/// Returns the next number without consuming it.
inline int PeekID(ByteReader reader) { return reader.Read<int>(); }

/// Returns `count`. Throws if it is negative, or if the remaining data is too short for `count` items of at least
/// `itemSize` bytes.
size_t CheckCount(const ByteReader& reader, int64_t count, size_t itemSize);
/// Like `CheckCount`, but for a grid. Returns the number of cells.
size_t CheckCellCount(const ByteReader& reader, int rows, int cols, size_t itemSize);

/// `count` must be a result of `CheckCount` or `CheckCellCount`.
template <class ReadItem>
auto ReadItems(ByteReader& reader, size_t count, ReadItem readItem) {
    std::vector<decltype(readItem(reader))> items;
    items.reserve(count);
    while (items.size() < count) items.push_back(readItem(reader));
    return items;
}

/// Reads a count, then that many items of at least `itemSize` bytes.
template <class ReadItem>
auto ReadList(ByteReader& reader, size_t itemSize, ReadItem readItem) {
    const int count = reader.Read<int>();
    return ReadItems(reader, CheckCount(reader, count, itemSize), readItem);
}

/// Reads a length and a text. If the length is negative, the text is empty. If the length is too large, returns the
/// rest of the data.
std::string ReadString(ByteReader& reader);
inline Vector2 ReadVector2(ByteReader& reader) { return {reader.Read<float>(), reader.Read<float>()}; }
inline Vector3 ReadVector3(ByteReader& reader) {
    return {reader.Read<float>(), reader.Read<float>(), reader.Read<float>()};
}
inline Vector2Int ReadVector2Int(ByteReader& reader) { return {reader.Read<int>(), reader.Read<int>()}; }
Vector4 ReadVector4(ByteReader& reader);
Quaternion ReadQuaternion(ByteReader& reader);
Rect ReadRect(ByteReader& reader);
Bounds ReadBounds(ByteReader& reader);
Color ReadColor(ByteReader& reader);
Color32 ReadColor32(ByteReader& reader);
std::vector<Color> ReadColorArray(ByteReader& reader);
std::vector<Vector3> ReadVector3Array(ByteReader& reader);
inline std::vector<Vector3> ReadVector3List(ByteReader& reader) { return ReadVector3Array(reader); }
std::vector<int> ReadIntArray(ByteReader& reader);
std::vector<std::string> ReadStringArray(ByteReader& reader);

template <class Items, class WriteItem>
void WriteList(ByteWriter& writer, const Items& items, WriteItem writeItem) {
    writer.Write(static_cast<int>(items.size()));
    for (const auto& item : items) writeItem(writer, item);
}

inline void WriteString(ByteWriter& writer, std::string_view text) { writer.WriteText(text); }
void WriteVector2(ByteWriter& writer, Vector2 v);
void WriteVector3(ByteWriter& writer, Vector3 v);
void WriteVector2Int(ByteWriter& writer, Vector2Int v);
void WriteVector4(ByteWriter& writer, Vector4 v);
void WriteQuaternion(ByteWriter& writer, Quaternion q);
void WriteRect(ByteWriter& writer, const Rect& rect);
void WriteBounds(ByteWriter& writer, const Bounds& bounds);
void WriteColor(ByteWriter& writer, Color color);
void WriteColor32(ByteWriter& writer, Color32 color);
void WriteColorArray(ByteWriter& writer, std::span<const Color> colors);
void WriteVector3Array(ByteWriter& writer, std::span<const Vector3> vectors);
inline void WriteVector3List(ByteWriter& writer, std::span<const Vector3> vectors) {
    WriteVector3Array(writer, vectors);
}
void WriteIntArray(ByteWriter& writer, std::span<const int> numbers);
/// Overwrites a number that was written earlier, at the byte position `jumpToPos`.
void WriteAndJump(ByteWriter& writer, size_t jumpToPos, int data);

}  // namespace Qelt::Map::Utils
