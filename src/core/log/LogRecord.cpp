#include "core/log/LogRecord.h"

#include "base/DateTime.h"
#include "base/Format.h"
#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/loop/Time.h"

namespace {

/// Escapes control characters and indents further lines. A message may contain text from a server, which could
/// otherwise control the terminal or forge log records.
std::string EscapeControls(std::string_view message) {
    const std::string text = Utf::ReplaceMalformed(message);
    std::string shown;
    for (size_t at = 0; at < text.size(); ++at) {
        const auto byte = static_cast<uint8_t>(text[at]);
        const bool isHighControl = byte == 0xC2 && static_cast<uint8_t>(text[at + 1]) < 0xA0;
        if (byte == '\n') {
            shown += "\n  | ";
        } else if (isHighControl || byte == 0x7F || (byte < ' ' && byte != '\t')) {
            at += isHighControl;
            shown += "\\x" + Strings::ToHex(AsBytes(text).subspan(at, 1));
        } else {
            shown += text[at];
        }
    }
    return shown;
}

}  // namespace

std::string LogRecord(const LogMessage& message) {
    const std::string time = DateTime{Time::LocalTicks()}.ToString("yyyy-MM-dd HH:mm:ss,fff");
    return Format("{0} [{1}]: {2}\n{3}", time, Log::LevelName(message.level), EscapeControls(message.text),
                  message.stack);
}
