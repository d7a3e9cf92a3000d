// Reads a text as the chat's conversation file. The resulting list must be the same after writing and reading it again.

#include "base/Bytes.h"
#include "chat/messages/SessionLines.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using Qelt::Chat::CompactSessionLines;
    using Qelt::Chat::ReplaySessionLines;
    const std::string compact = CompactSessionLines(ReplaySessionLines(AsText({data, size})));
    if (CompactSessionLines(ReplaySessionLines(compact)) != compact) std::abort();
    return 0;
}
