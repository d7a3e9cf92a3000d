// Reads a text as the data of a chat server. The elements must not depend on the packet borders.

#include "base/Bytes.h"
#include "chat/connection/StreamReader.h"

namespace {

std::string ElementsIn(std::string_view text, size_t packetSize) {
    Qelt::Chat::StreamReader reader;
    reader.Read("<stream:stream>");
    std::string elements;
    try {
        for (; !text.empty(); text.remove_prefix(std::min(packetSize, text.size()))) {
            for (const auto& item : reader.Read(text.substr(0, packetSize))) elements += item.element.ToString();
        }
    } catch (const std::runtime_error&) {
        return "refused";
    }
    return elements;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view text = AsText({data, size});
    if (ElementsIn(text, 1) != ElementsIn(text, size)) std::abort();
    return 0;
}
