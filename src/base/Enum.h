#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The members of an enumeration, by name and by value.
class EnumTable {
public:
    struct Member {
        std::string_view name;
        int64_t value;
    };

    /// Parses a C++ member list such as "Left, Right = 4". The names point into `declaration`, which must outlive the
    /// table.
    explicit EnumTable(std::string_view declaration);

    const std::vector<Member>& Members() const { return members_; }
    /// Returns the number as text if no member has this value.
    std::string NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;

private:
    std::vector<Member> members_;
};

/// Declares an `enum class` together with an `EnumTable` of its members. Use it only at namespace scope. Explicit
/// values must be decimal numbers.
#define DESCRIBED_ENUM(Name, ...)                   \
    enum class Name { __VA_ARGS__ };                \
    inline const EnumTable& DescribeEnum(Name) {    \
        static const EnumTable table(#__VA_ARGS__); \
        return table;                               \
    }                                               \
    static_assert(true, "requires a semicolon")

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
