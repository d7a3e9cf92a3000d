#pragma once

#include <array>
#include <bit>
#include <filesystem>
#include <span>
#include <sstream>

#include "base/Xml.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

/// Helpers for XML, streams, files and bits.
namespace Qelt::Common {

std::string ParseXmlNodeAttribute(const XmlElement& node, std::string_view attName, std::string_view defaultValue);

template <class T>
T ParseXmlNodeAttribute(const XmlElement& node, std::string_view attName, T defaultValue, auto parseFun) {
    const std::optional<std::string> text = node.Attribute(attName);
    return text ? parseFun(*text) : defaultValue;
}

/// Adds a child element to `xw`. `params` lists its attributes: name, value, name, value. If the last name has no
/// value, the attribute is empty.
void WriteElementAttribute(XmlElement& xw, std::string_view eName, const std::vector<std::string>& params);

/// Copies the source from its current position to the end. Throws std::invalid_argument if the destination is null or
/// the buffer size is not positive. Throws std::runtime_error if a stream is closed, fails, or cannot be read or
/// written.
void CopyTo(std::ios& source, std::ios* destination, int bufferSize = 81920);
std::istringstream String2Stream(std::string content);

/// Replaces the file atomically with the text in UTF-8, preceded by a byte-order mark. Throws std::runtime_error if the
/// file cannot be written.
void Write(const std::filesystem::path& path, std::string_view content);
/// Throws std::runtime_error if the path cannot be read.
std::string ReadText(const std::filesystem::path& path);
/// Throws std::runtime_error if the path cannot be read.
std::vector<std::string> GetSubDirectoryNames(const std::filesystem::path& path);

constexpr uint8_t RecyclingShiftLeft(uint8_t v, int bits) { return std::rotl(v, bits); }
constexpr uint32_t RecyclingShiftLeft(uint32_t v, int bits) { return std::rotl(v, bits); }
constexpr uint8_t RecyclingShiftRight(uint8_t v, int bits) { return std::rotr(v, bits); }
constexpr uint32_t RecyclingShiftRight(uint32_t v, int bits) { return std::rotr(v, bits); }

/// Returns the number's bytes in big-endian order.
std::array<uint8_t, 4> UInt4Bit(uint32_t v);
/// Returns the number whose bytes are `first` to `fourth`, in big-endian order.
uint32_t Bit4UInt(uint32_t first, uint32_t second, uint32_t third, uint32_t fourth);

/// Converts a colour of the form 0xRRGGBBAA.
Color ConverHex2RGBA(uint32_t hex);

/// Decodes up to three little-endian floats; missing bytes are 0. Logs an error and returns a zero vector if the text
/// is not valid Base64. Throws std::length_error if the decoded data is longer than twelve bytes.
Vector3 DecodeVec3Base64(std::string_view arg);

}  // namespace Qelt::Common
