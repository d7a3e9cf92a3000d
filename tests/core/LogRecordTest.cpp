/*
 * Checks how a log line shows control characters, line feeds and bytes that are not UTF-8.
 */
#include "core/log/LogRecord.h"

#include <gmock/gmock.h>

namespace {

TEST(LogRecord, EscapesControlCharactersAndLineFeeds) {
    // The prefix after a line feed keeps logged text from looking like a new record.
    const std::pair<const char*, const char*> cases[] = {
        {"兵\tà", "兵\tà"},
        {"a\n2026-01-01 00:00:00,000 [Log]: b", "a\n  | 2026-01-01 00:00:00,000 [Log]: b"},
        {"\x1b[2J\r\x7f", R"(\x1b[2J\x0d\x7f)"},
        {"\u009b2J", R"(\x9b2J)"},
        {"\x9b", "\uFFFD"},
    };
    for (const auto& [text, shown] : cases) {
        EXPECT_THAT(LogRecord({.text = text}), testing::EndsWith(std::string(" [Log]: ") + shown + "\n"));
    }
}

}  // namespace
