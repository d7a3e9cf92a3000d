#pragma once

#include <array>
#include <bit>
#include <filesystem>
#include <span>
#include <sstream>

#include "base/Xml.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

/// XML, streams, files and bits.
namespace Qelt::Common {

std::string ParseXmlNodeAttribute(const XmlElement& node, std::string_view attName, std::string_view defaultValue);

template <class T>
T ParseXmlNodeAttribute(const XmlElement& node, std::string_view attName, T defaultValue, auto parseFun) {
    const std::optional<std::string> text = node.Attribute(attName);
    return text ? parseFun(*text) : defaultValue;
}

/// Gives `xw` a child with `params` as attributes: name, value, name, value. An odd last name gets the empty value.
void WriteElementAttribute(XmlElement& xw, std::string_view eName, const std::vector<std::string>& params);

/// Copies all that is left of the source. Throws std::invalid_argument without a destination or a buffer, and
/// std::runtime_error for a stream that is closed, fails, or does not go in the needed direction.
void CopyTo(std::ios& source, std::ios* destination, int bufferSize = 81920);
std::istringstream String2Stream(std::string content);

/// Replaces the file in one step with the text as UTF-8 behind a byte-order mark. Throws std::runtime_error when the
/// file system refuses.
void Write(const std::filesystem::path& path, std::string_view content);
/// Throws std::runtime_error when the file system refuses.
std::string ReadText(const std::filesystem::path& path);
/// Throws std::runtime_error when the file system refuses.
std::vector<std::string> GetSubDirectoryNames(const std::filesystem::path& path);

constexpr uint8_t RecyclingShiftLeft(uint8_t v, int bits) { return std::rotl(v, bits); }
constexpr uint32_t RecyclingShiftLeft(uint32_t v, int bits) { return std::rotl(v, bits); }
constexpr uint8_t RecyclingShiftRight(uint8_t v, int bits) { return std::rotr(v, bits); }
constexpr uint32_t RecyclingShiftRight(uint32_t v, int bits) { return std::rotr(v, bits); }

/// The number's four bytes, the most significant first.
std::array<uint8_t, 4> UInt4Bit(uint32_t v);
/// The number that four bytes make, the most significant first.
uint32_t Bit4UInt(uint32_t first, uint32_t second, uint32_t third, uint32_t fourth);

/// From 0xRRGGBBAA.
Color ConverHex2RGBA(uint32_t hex);

/// Up to three little-endian floats; missing bytes are 0. Text that is not Base64 is logged and gives zero;
/// more than twelve bytes throw std::length_error.
Vector3 DecodeVec3Base64(std::string_view arg);

}  // namespace Qelt::Common
