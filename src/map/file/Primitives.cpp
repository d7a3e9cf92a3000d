/*
 * Converts between the bytes of a map file and basic values such as vectors, boxes, colours,
 * strings and lists. Larger values are composed of smaller ones, and the writers put out the parts
 * in the order in which the matching readers take them, so both sides must change together. Lists
 * begin with a count, which is checked against the remaining data before memory is reserved.
 */
#include "map/file/Primitives.h"

#include <cassert>

#include "base/Format.h"
#include "map/geometry/Boxes.h"

namespace Qelt::Map::Utils {

size_t CheckCount(const ByteReader& reader, int64_t count, size_t itemSize) {
    if (count < 0) throw std::runtime_error(Format("a list has {0} items", count));
    // Dividing avoids the overflow that `count * itemSize` could cause. With 100 bytes left and
    // items of 12 bytes, 8 items pass and 9 throw. `itemSize` must not be 0.
    if (static_cast<size_t>(count) > reader.Remaining() / itemSize) throw ByteReader::EndOfData();
    return count;
}

size_t CheckCellCount(const ByteReader& reader, int rows, int cols, size_t itemSize) {
    // Two negative numbers have a positive product, so `CheckCount` alone would accept -2 by -3 as
    // 6 cells.
    if (rows < 0 || cols < 0) throw std::runtime_error(Format("a grid has {0} by {1} cells", cols, rows));
    // Widened before multiplying, because 65536 by 65536 cells would overflow an `int`.
    return CheckCount(reader, int64_t{rows} * cols, itemSize);
}

std::string ReadString(ByteReader& reader) {
    // Clamped while still signed: as a `size_t`, -1 would be huge, and the string would swallow
    // the rest of the data.
    const size_t length = std::max(reader.Read<int>(), 0);
    return std::string(AsText(reader.Take(std::min(length, reader.Remaining()))));
}

Vector4 ReadVector4(ByteReader& reader) {
    // Read in a statement of its own, because the order in which function arguments are evaluated
    // is not fixed. `ReadRect` and `ReadBounds` do the same.
    const Vector3 xyz = ReadVector3(reader);
    return Vector4::FromXYZ(xyz, reader.Read<float>());
}

// Needs a `Quaternion` that consists of four floats in the order of `Vector4`. A different size
// fails to compile, but a different order would go unnoticed.
Quaternion ReadQuaternion(ByteReader& reader) { return std::bit_cast<Quaternion>(ReadVector4(reader)); }

Rect ReadRect(ByteReader& reader) {
    const Vector2 min = ReadVector2(reader);
    return Rect::FromMinMax(min, ReadVector2(reader));
}

Bounds ReadBounds(ByteReader& reader) {
    const Vector3 corner = ReadVector3(reader);
    return CreateBounds(corner, ReadVector3(reader));
}

Color ReadColor(ByteReader& reader) { return std::bit_cast<Color>(ReadVector4(reader)); }
Color32 ReadColor32(ByteReader& reader) { return std::bit_cast<Color32>(reader.Read<uint32_t>()); }

std::vector<Color> ReadColorArray(ByteReader& reader) { return ReadList(reader, sizeof(Color), ReadColor); }
std::vector<Vector3> ReadVector3Array(ByteReader& reader) { return ReadList(reader, sizeof(Vector3), ReadVector3); }
std::vector<int> ReadIntArray(ByteReader& reader) {
    return ReadList(reader, sizeof(int), std::mem_fn(&ByteReader::Read<int>));
}
// Only the 4 bytes of the length are certain for each string, as it may be empty.
std::vector<std::string> ReadStringArray(ByteReader& reader) { return ReadList(reader, sizeof(int), ReadString); }

void WriteVector2(ByteWriter& writer, Vector2 v) {
    for (const float part : {v.x, v.y}) writer.Write(part);
}

void WriteVector3(ByteWriter& writer, Vector3 v) {
    for (const float part : {v.x, v.y, v.z}) writer.Write(part);
}

void WriteVector2Int(ByteWriter& writer, Vector2Int v) {
    for (const int part : {v.x, v.y}) writer.Write(part);
}

void WriteVector4(ByteWriter& writer, Vector4 v) {
    for (const float part : {v.x, v.y, v.z, v.w}) writer.Write(part);
}

void WriteQuaternion(ByteWriter& writer, Quaternion q) { WriteVector4(writer, std::bit_cast<Vector4>(q)); }

void WriteRect(ByteWriter& writer, const Rect& rect) {
    WriteVector2(writer, rect.Min());
    WriteVector2(writer, rect.Max());
}

void WriteBounds(ByteWriter& writer, const Bounds& bounds) {
    WriteVector3(writer, bounds.Min());
    WriteVector3(writer, bounds.Max());
}

void WriteColor(ByteWriter& writer, Color color) { WriteVector4(writer, std::bit_cast<Vector4>(color)); }
void WriteColor32(ByteWriter& writer, Color32 color) { writer.Write(std::bit_cast<uint32_t>(color)); }

void WriteColorArray(ByteWriter& writer, std::span<const Color> colors) { WriteList(writer, colors, WriteColor); }
void WriteVector3Array(ByteWriter& writer, std::span<const Vector3> vectors) {
    WriteList(writer, vectors, WriteVector3);
}
void WriteIntArray(ByteWriter& writer, std::span<const int> numbers) {
    WriteList(writer, numbers, std::mem_fn(&ByteWriter::Write<int>));
}

// Takes out everything written so far, changes 4 bytes and appends it all again, so the cost grows
// with the data. This relies on `Finish` leaving the writer empty. The 4 bytes must have been
// written before: for position 8, the writer needs at least 12 bytes.
void WriteAndJump(ByteWriter& writer, size_t jumpToPos, int data) {
    Bytes written = writer.Finish();
    assert(jumpToPos + sizeof data <= written.size());
    std::memcpy(written.data() + jumpToPos, &data, sizeof data);
    writer.Append(written);
}

}  // namespace Qelt::Map::Utils
