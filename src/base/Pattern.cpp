/*
 * Wraps PCRE2. The constructor compiles the expression once, and each `Find` runs one search with
 * its own match data, so concurrent searches share only the compiled code. `FindAll` repeats
 * `Find` from the end of the previous match, and `ReplaceAll` joins the text between those matches
 * with the expanded replacement.
 */
#include "base/Pattern.h"

// Must come before the include, which uses it to choose the names and types for 8-bit units.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include <charconv>

#include "base/Format.h"
#include "base/Owned.h"
#include "base/Utf.h"

namespace {

std::string ErrorText(int code) {
    PCRE2_UCHAR text[256]{};
    pcre2_get_error_message(code, text, sizeof text);
    return reinterpret_cast<const char*>(text);
}

// A default string_view has a null pointer, so the library gets an empty string instead.
PCRE2_SPTR UnitsOf(std::string_view text) { return reinterpret_cast<PCRE2_SPTR>(text.data() ? text.data() : ""); }

/// Replaces "$" and a group number by the text of that group, and "$$" by "$". Keeps any other "$".
void AppendExpanded(std::string& result, std::string_view replacement, const PatternMatch& match) {
    const char* const end = replacement.data() + replacement.size();
    for (const char* next = replacement.data(); next != end;) {
        const char letter = *next++;
        size_t group = 0;
        // All digits after "$" form one number. With two capture groups, "$10" is therefore kept
        // as it is and does not mean group 1 followed by "0". For other letters the result points
        // at `next`, which fails the test below.
        const auto number = letter == '$' ? std::from_chars(next, end, group) : std::from_chars_result{next};
        if (number.ptr != next && number.ec == std::errc() && group < match.groups.size()) {
            result += match.groups[group];
            next = number.ptr;
        } else {
            result += letter;
            if (letter == '$' && next != end && *next == '$') ++next;
        }
    }
}

}  // namespace

Pattern::Pattern(std::string_view expression) {
    int error = 0;
    size_t offset = 0;
    const uint32_t options = PCRE2_UTF | PCRE2_UCP | PCRE2_MATCH_INVALID_UTF;
    code_.reset(pcre2_compile(UnitsOf(expression), expression.size(), options, &error, &offset, nullptr),
                pcre2_code_free);
    if (!code_)
        throw std::invalid_argument(Format("bad pattern \"{0}\" at {1}: {2}", expression, offset, ErrorText(error)));
    // The outcome can be ignored, because without JIT code pcre2_match interprets the pattern.
    pcre2_jit_compile(code_.get(), PCRE2_JIT_COMPLETE);
}

std::optional<PatternMatch> Pattern::Find(std::string_view text, size_t from) const {
    if (from > text.size()) return std::nullopt;
    const Owned<pcre2_match_data, pcre2_match_data_free> data(
        pcre2_match_data_create_from_pattern(code_.get(), nullptr));
    const auto search = [&](uint32_t options) {
        return pcre2_match(code_.get(), UnitsOf(text), text.size(), from, options, data.get(), nullptr);
    };
    int outcome = search(0);
    // The interpreter does not use the JIT stack, so it may finish a search that was too deep for
    // it.
    if (outcome == PCRE2_ERROR_JIT_STACKLIMIT) outcome = search(PCRE2_NO_JIT);
    if (outcome == PCRE2_ERROR_NOMATCH) return std::nullopt;
    if (outcome < 0) throw std::runtime_error("the pattern search failed: " + ErrorText(outcome));

    const size_t* bounds = pcre2_get_ovector_pointer(data.get());
    PatternMatch match{bounds[0], bounds[1]};
    for (uint32_t group = 0; group < pcre2_get_ovector_count(data.get()); ++group, bounds += 2) {
        // A group that took no part has no offsets, and using them in `substr` would throw.
        match.groups.push_back(bounds[0] == PCRE2_UNSET ? "" : text.substr(bounds[0], bounds[1] - bounds[0]));
    }
    return match;
}

std::vector<PatternMatch> Pattern::FindAll(std::string_view text) const {
    std::vector<PatternMatch> matches;
    for (size_t from = 0; auto match = Find(text, from);) {
        from = match->end;
        const bool isEmpty = match->begin == match->end;
        matches.push_back(std::move(*match));
        // An empty match at the end leaves no character to step over, so the search is done.
        if (isEmpty && from == text.size()) break;
        // Without this step the same empty match would be found forever. "x*" in "ab" matches at
        // 0, 1 and 2, so replacing by "-" gives "-a-b-".
        if (isEmpty) Utf::Next(text, from);
    }
    return matches;
}

std::string Pattern::ReplaceAll(std::string_view text, std::string_view replacement) const {
    std::string result;
    size_t copied = 0;
    for (const PatternMatch& match : FindAll(text)) {
        result += text.substr(copied, match.begin - copied);
        AppendExpanded(result, replacement, match);
        copied = match.end;
    }
    return result.append(text.substr(copied));
}
