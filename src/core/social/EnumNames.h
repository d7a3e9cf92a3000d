#pragma once

#include <algorithm>
#include <any>
#include <ranges>
#include <span>
#include <stdexcept>

#include "base/Enum.h"
#include "base/Format.h"
#include "base/Stack.h"
#include "base/Strings.h"

// Members of a `DESCRIBED_ENUM` get the names under which they are shown from a function beside it:
//
//     std::span<const NameAttribute<Colour>> NameAttributesOf(Colour);
//
// Nothing here changes once it is made, so any thread may use it.

namespace Qelt::Social {

template <class T>
struct NameAttribute {
    T member;
    std::string_view Name;
};

DESCRIBED_ENUM(HashAlgorithms, Unknown, Sha1, Sha256, Sha384, Sha512, Md5);

inline std::span<const NameAttribute<HashAlgorithms>> NameAttributesOf(HashAlgorithms) {
    using enum HashAlgorithms;
    static constexpr NameAttribute<HashAlgorithms> kNames[] = {{Unknown, "unknown"}, {Sha1, "sha-1"},
                                                               {Sha256, "sha-256"},  {Sha384, "sha-384"},
                                                               {Sha512, "sha-512"},  {Md5, "md5"}};
    return kNames;
}

class EnumExtensions {
public:
    /// The member's display name, or else its own. Throws for a value that no member has.
    template <DescribedEnum T>
    static std::string GetName(T value) {
        if (!EnumByName<T>(EnumName(value))) {
            throw std::invalid_argument(GetFullyQualifiedEnumName(value) + " is no member");
        }
        if constexpr (requires { NameAttributesOf(value); }) {
            for (const NameAttribute<T>& attribute : NameAttributesOf(value)) {
                if (attribute.member == value) return std::string(attribute.Name);
            }
        }
        return EnumName(value);
    }

    static std::string ToName(HashAlgorithms value) { return GetName(value); }

    /// A view of the sequence itself when it holds `T`s, else its `CastIterator`.
    template <class T, std::ranges::viewable_range Sequence>
    static auto ToEnum(Sequence&& sequence) {
        if constexpr (std::same_as<std::ranges::range_value_t<Sequence>, T>) {
            return std::views::all(std::forward<Sequence>(sequence));
        } else {
            return CastIterator<T>(std::forward<Sequence>(sequence));
        }
    }

    /// Converts each `std::any` when it is reached, and throws `std::bad_any_cast` at one that is no `T`.
    template <class T, std::ranges::viewable_range Sequence>
    static auto CastIterator(Sequence&& sequence) {
        return std::views::transform(std::forward<Sequence>(sequence),
                                     [](const std::any& element) { return std::any_cast<T>(element); });
    }

private:
    template <DescribedEnum T>
    static std::string GetFullyQualifiedEnumName(T value) {
        return Format("{0}.{1}", Strings::ReplaceAll(FullTypeName(typeid(T)), "::", "."), EnumName(value));
    }
};

class Enum {
public:
    /// In ascending order.
    template <DescribedEnum T>
    static const std::vector<T>& GetValues() {
        static const std::vector<T>& values = *[] {
            auto* sorted = new std::vector<T>();
            for (const auto& member : DescribeEnum(T{}).Members()) sorted->push_back(static_cast<T>(member.value));
            std::ranges::sort(*sorted);
            return sorted;
        }();
        return values;
    }

    /// The first value whose `GetName` is exactly that, else -1. Throws for no text.
    template <DescribedEnum T>
    static T ParseUsingNameAttrib(const std::optional<std::string>& name) {
        if (!name) throw std::invalid_argument("The name to look for is missing");
        for (const T value : GetValues<T>()) {
            if (EnumExtensions::GetName(value) == *name) return value;
        }
        return static_cast<T>(-1);
    }
};

}  // namespace Qelt::Social
