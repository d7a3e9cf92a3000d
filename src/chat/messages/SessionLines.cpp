/*
 * Turns changes to a conversation list into lines of text and back. Writing takes a
 * `SessionChange` through JSON and percent-encoding to three fields; reading splits a line at the
 * tabs, decodes the fields and parses the JSON. Replaying applies the lines to a list from first
 * to last, and compacting writes such a list as lines that can be replayed again. Nothing is kept
 * between calls.
 */
#include "chat/messages/SessionLines.h"

#include "base/Strings.h"
#include "base/Utf.h"
#include "chat/utils/Logger.h"

namespace Qelt::Chat {
namespace {

constexpr std::string_view kHexDigits = "0123456789abcdef";

// `%`, `+`, the tab and the line break must stay out of this set: the first two have a meaning in
// encoded text, and the last two separate fields and lines.
bool IsUnreserved(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
           std::string_view("()*-._~").find(letter) != std::string_view::npos;
}

std::string EncodeField(std::string_view text) {
    std::string field;
    for (const char letter : text) {
        // A byte such as 0xC3 may be negative as a `char` and would give a bad index below. As an
        // unsigned 195 it gives the digits 12 and 3, so "%c3".
        const auto byte = static_cast<uint8_t>(letter);
        if (IsUnreserved(letter)) {
            field += letter;
        } else if (letter == ' ') {
            field += '+';
        } else {
            field.append({'%', kHexDigits[byte / 16], kHexDigits[byte % 16]});
        }
    }
    return field;
}

/// Decodes the percent escape at the start of `text`, if there is one.
std::optional<uint8_t> EscapedByte(std::string_view text) {
    uint8_t byte = 0;
    if (text.size() < 3 || text[0] != '%') return std::nullopt;
    // `from_chars` stops at the first character that is not a hex digit, so its end pointer tells
    // whether both digits were read. "%4G" stops one short and is not an escape.
    if (std::from_chars(text.data() + 1, text.data() + 3, byte, 16).ptr != text.data() + 3) return std::nullopt;
    return byte;
}

std::string DecodeField(std::string_view field) {
    std::string text;
    text.reserve(field.size());
    while (!field.empty()) {
        const std::optional<uint8_t> escaped = EscapedByte(field);
        // A "%" without two hex digits stays as it is: "5%+a%2Fb" gives "5% a/b".
        text += escaped ? static_cast<char>(*escaped) : field[0] == '+' ? ' ' : field[0];
        field.remove_prefix(escaped ? 3 : 1);
    }
    // Escapes give single bytes, so a character of several bytes is complete only after the loop.
    // The check cannot be made earlier.
    return Utf::IsValid(text) ? text : Utf::ReplaceMalformed(text);
}

Result<SessionChange> ReadChange(std::string_view channel, std::string_view entry, std::string_view deleted) {
    const Result<Json> json = Json::Parse(DecodeField(entry));
    if (!json) return Failure{json.Error()};
    auto sessionInfo = FromJson<std::optional<SessionInfo>>(*json);
    if (!sessionInfo) return Failure{sessionInfo.Error()};
    const std::string flag = Strings::ToLower(Strings::Trim(DecodeField(deleted)));
    if (flag != "true" && flag != "false") return Failure{"the deletion flag is neither True nor False"};
    return SessionChange{DecodeField(channel), std::move(*sessionInfo), flag == "true"};
}

// Equal times do not count as older, so the later line wins. If either side has no message, the
// times mean nothing and the change is accepted; this lets a line that clears a conversation take
// effect.
bool HasOlderMessage(const SessionInfo& entry, const SessionInfo& other) {
    return entry.hasLatestMessage && other.hasLatestMessage &&
           entry.latestMessage.timeStamp < other.latestMessage.timeStamp;
}

}  // namespace

std::string SerializeSessionInfo(const SessionChange& change) {
    return Format("{0}\t{1}\t{2}", EncodeField(change.channelID), EncodeField(ToJson(change.sessionInfo).ToString()),
                  change.deleteFlag);
}

std::optional<SessionChange> DeserializeSessionInfo(std::string_view line) {
    const std::vector<std::string_view> fields = Strings::Split(line, '\t');
    if (fields.size() < 3) {
        Logger::LogError("deserialize sessionInfo fail! The format of the string to deserialize is wrong");
        return std::nullopt;
    }
    // The third field runs to the end of the line, including further tabs, so the flag "True\tx"
    // is refused instead of being cut to "True". The pointer difference needs `Split` to return
    // views into `line`.
    Result<SessionChange> change = ReadChange(fields[0], fields[1], line.substr(fields[2].data() - line.data()));
    if (change) return std::move(*change);
    Logger::LogError("deserialize sessionInfo fail! exception:" + change.Error());
    return std::nullopt;
}

SessionList ReplaySessionLines(std::string_view lines) {
    SessionList list;
    for (const std::string_view line : Strings::Split(lines, '\n')) {
        std::optional<SessionChange> change = DeserializeSessionInfo(line);
        if (!change || change->channelID.empty()) continue;
        if (change->deleteFlag) {
            list.Remove(change->channelID);
        } else if (change->sessionInfo) {
            // For a new channel, `[]` adds an entry without a message, which no change can be
            // older than. The same holds after a deletion: the next line is accepted whatever its
            // time.
            SessionInfo& entry = list[change->channelID];
            if (!HasOlderMessage(*change->sessionInfo, entry)) entry = std::move(*change->sessionInfo);
        }
    }
    return list;
}

std::string CompactSessionLines(const SessionList& list) {
    std::string lines;
    // `deleteFlag` keeps its default of false. Deleted conversations are no longer in the list and
    // so leave no line.
    for (const auto& [channelID, sessionInfo] : list) lines += SerializeSessionInfo({channelID, sessionInfo}) + '\n';
    return lines;
}

}  // namespace Qelt::Chat
