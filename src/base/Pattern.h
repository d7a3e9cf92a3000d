#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct PatternMatch {
    /// Byte offsets in the searched text.
    size_t begin = 0;
    size_t end = 0;

    /// The whole match, then each capture group, as views of the searched text. A group that matched nothing is empty.
    std::vector<std::string_view> groups;
};

/// A regular expression over UTF-8, safe to use from several threads. Malformed bytes never match. A search that
/// exceeds the backtracking limit throws std::runtime_error.
class Pattern {
public:
    /// Throws std::invalid_argument if the expression is malformed.
    explicit Pattern(std::string_view expression);

    /// Returns the first match that begins at or after the byte `from`.
    std::optional<PatternMatch> Find(std::string_view text, size_t from = 0) const;
    std::vector<PatternMatch> FindAll(std::string_view text) const;

    /// In `replacement`, $1 is the first capture group, $0 the whole match and $$ a dollar sign.
    std::string ReplaceAll(std::string_view text, std::string_view replacement) const;

private:
    std::shared_ptr<struct pcre2_real_code_8> code_;
};
