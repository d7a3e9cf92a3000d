#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// One place where a pattern fits. Its texts point into the text that was searched.
struct PatternMatch {
    /// In bytes from the start of the text that was searched.
    size_t begin = 0;
    size_t end = 0;

    /// The whole match, then each capture group; a group that took no part is empty.
    std::vector<std::string_view> groups;
};

/// A regular expression over UTF-8, usable from several threads. Malformed bytes in a text match nothing; a search that
/// would backtrack beyond reason throws std::runtime_error.
class Pattern {
public:
    /// Throws std::invalid_argument for a malformed expression.
    explicit Pattern(std::string_view expression);

    /// The first match that begins at or after the byte `from`.
    std::optional<PatternMatch> Find(std::string_view text, size_t from = 0) const;
    std::vector<PatternMatch> FindAll(std::string_view text) const;

    /// In `replacement`, $1 stands for the first group, $0 for the whole match and $$ for a dollar sign.
    std::string ReplaceAll(std::string_view text, std::string_view replacement) const;

private:
    std::shared_ptr<struct pcre2_real_code_8> code_;
};
