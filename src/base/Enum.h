#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The members of one enumeration, by name and by value.
class EnumTable {
public:
    struct Member {
        std::string_view name;
        int64_t value;
    };

    /// Reads a member list as C++ spells it, "Left, Right = 4"; the text must outlive the table.
    explicit EnumTable(std::string_view declaration);

    const std::vector<Member>& Members() const { return members_; }
    /// The number itself for a value that no member has.
    std::string NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;

private:
    std::vector<Member> members_;
};

/// Declares an `enum class` whose member names are known to templates, logs and JSON. At namespace scope only; stated
/// values must be plain decimal numbers.
#define DESCRIBED_ENUM(Name, ...)                   \
    enum class Name { __VA_ARGS__ };                \
    inline const EnumTable& DescribeEnum(Name) {    \
        static const EnumTable table(#__VA_ARGS__); \
        return table;                               \
    }                                               \
    static_assert(true, "asks for the semicolon")

template <class Enum>
concept DescribedEnum = requires(Enum member) {
    DescribeEnum(member);
};

template <DescribedEnum Enum>
std::string EnumName(Enum member) {
    return DescribeEnum(member).NameOf(static_cast<int64_t>(member));
}

template <DescribedEnum Enum>
std::optional<Enum> EnumByName(std::string_view name) {
    const auto value = DescribeEnum(Enum{}).ValueOf(name);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}
