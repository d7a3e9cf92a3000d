/*
 * Wraps XML nodes, streams, files and packed bytes in helpers that share no state. Packed numbers
 * are big-endian: shifts split and join them, and the colour conversion builds on the split. The
 * vector decoder instead reinterprets bytes in the machine's own order, so it compiles only for
 * little-endian targets.
 */
#include "core/toolbox/CommonData.h"

#include <fstream>

#include "base/Base64.h"
#include "base/TextDecoding.h"
#include "core/log/D.h"
#include "engine/storage/Files.h"

namespace Qelt::Common {
namespace {

// A closed file is recognised by its buffer. A stream with another kind of buffer, such as a
// string stream, counts as closed only if its bad bit is set.
bool IsClosed(const std::ios& stream) {
    const auto* file = dynamic_cast<const std::filebuf*>(stream.rdbuf());
    return stream.bad() || (file && !file->is_open());
}

}  // namespace

std::string ParseXmlNodeAttribute(const XmlElement& node, std::string_view attName, std::string_view defaultValue) {
    return node.Attribute(attName).value_or(std::string(defaultValue));
}

void WriteElementAttribute(XmlElement& xw, std::string_view eName, const std::vector<std::string>& params) {
    XmlElement element{std::string(eName)};
    for (size_t index = 0; index < params.size(); index += 2) {
        element.attributes.emplace_back(params[index], index + 1 < params.size() ? params[index + 1] : "");
    }
    xw.children.push_back(std::move(element));
}

void CopyTo(std::ios& source, std::ios* destination, int bufferSize) {
    if (!destination) throw std::invalid_argument("destination");
    if (IsClosed(source)) throw std::runtime_error("CopyTo() : ObjectDisposed_StreamClosed");
    if (IsClosed(*destination)) throw std::runtime_error("CopyTo() : ObjectDisposed_StreamClosed (destination)");
    auto* input = dynamic_cast<std::istream*>(&source);
    auto* output = dynamic_cast<std::ostream*>(destination);
    if (!input) throw std::runtime_error("CopyTo() : NotSupported_UnreadableStream");
    if (!output) throw std::runtime_error("CopyTo() : NotSupported_UnwritableStream");
    // Must precede the allocation: a negative size would turn into a huge unsigned one.
    if (bufferSize <= 0) throw std::invalid_argument("bufferSize");

    std::vector<char> buffer(bufferSize);
    // A short last block sets the fail bit, so the byte count decides, not the input's state: 10
    // bytes with a buffer of 4 arrive as 4, 4, 2 and 0.
    while (*output && input->read(buffer.data(), bufferSize).gcount() > 0)
        output->write(buffer.data(), input->gcount());
    // Reading to the end leaves the input's fail bit set, so only its bad bit means an error.
    if (input->bad() || output->fail()) throw std::runtime_error("CopyTo() : a stream failed");
}

std::istringstream String2Stream(std::string content) { return std::istringstream(std::move(content)); }

void Write(const std::filesystem::path& path, std::string_view content) {
    const Status written = Files::WriteText(path, std::string(kUtf8ByteOrderMark).append(content));
    if (!written) throw std::runtime_error(written.Error());
}

std::string ReadText(const std::filesystem::path& path) { return *Files::ReadText(path); }

std::vector<std::string> GetSubDirectoryNames(const std::filesystem::path& path) {
    const auto folders = Files::FoldersIn(path);
    std::vector<std::string> names;
    for (const auto& folder : *folders) names.push_back(folder.filename());
    return names;
}

std::array<uint8_t, 4> UInt4Bit(uint32_t v) {
    return {uint8_t(v >> 24), uint8_t(v >> 16), uint8_t(v >> 8), uint8_t(v)};
}

// The shift pushes excess bits of `first` out of the number. The others need the mask: a `second`
// of 0x1FF would otherwise change the first byte.
uint32_t Bit4UInt(uint32_t first, uint32_t second, uint32_t third, uint32_t fourth) {
    return first << 24 | (second & 0xFF) << 16 | (third & 0xFF) << 8 | (fourth & 0xFF);
}

Color ConverHex2RGBA(uint32_t hex) {
    const auto [red, green, blue, alpha] = UInt4Bit(hex);
    return Color32{red, green, blue, alpha}.ToColor();
}

Vector3 DecodeVec3Base64(std::string_view arg) {
    const std::optional<Bytes> decoded = Base64::Decode(arg);
    if (!decoded) {
        D::Error("Exception: {0}", arg);
        return {};
    }
    static_assert(std::endian::native == std::endian::little);
    // The zeros stand in for missing bytes: "AACAPw==" decodes to 00 00 80 3F, which sets only the
    // first float, to 1.
    std::array<uint8_t, sizeof(Vector3)> bytes{};
    if (decoded->size() > bytes.size()) throw std::length_error("more bytes than a vector holds");
    std::ranges::copy(*decoded, bytes.begin());
    return std::bit_cast<Vector3>(bytes);
}

}  // namespace Qelt::Common
