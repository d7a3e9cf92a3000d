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

// To give the members of a `DESCRIBED_ENUM` display names, define this function in the enumeration's namespace:
//
//     std::span<const NameAttribute<Colour>> NameAttributesOf(Colour);
//
// All functions of this file are thread-safe.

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
    /// Returns the member's display name, or its identifier if it has no display name. Throws if the value is not a
    /// member.
    template <DescribedEnum T>
    static std::string GetName(T value) {
        if (!EnumByName<T>(EnumName(value))) {
            throw std::invalid_argument(GetFullyQualifiedEnumName(value) + " is not a member");
        }
        if constexpr (requires { NameAttributesOf(value); }) {
            for (const NameAttribute<T>& attribute : NameAttributesOf(value)) {
                if (attribute.member == value) return std::string(attribute.Name);
            }
        }
        return EnumName(value);
    }

    static std::string ToName(HashAlgorithms value) { return GetName(value); }

    /// Returns a view of the sequence if its elements have the type `T`. Otherwise returns `CastIterator<T>(sequence)`.
    template <class T, std::ranges::viewable_range Sequence>
    static auto ToEnum(Sequence&& sequence) {
        if constexpr (std::same_as<std::ranges::range_value_t<Sequence>, T>) {
            return std::views::all(std::forward<Sequence>(sequence));
        } else {
            return CastIterator<T>(std::forward<Sequence>(sequence));
        }
    }

    /// Returns a view that converts an element to `T` when the element is read. The conversion throws
    /// `std::bad_any_cast` if the element is not a `T`.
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
    /// Returns all members, sorted by value.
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

    /// Returns the first member whose `GetName` equals `name`; -1 if there is none. Throws if `name` is missing.
    template <DescribedEnum T>
    static T ParseUsingNameAttrib(const std::optional<std::string>& name) {
        if (!name) throw std::invalid_argument("The name is missing");
        for (const T value : GetValues<T>()) {
            if (EnumExtensions::GetName(value) == *name) return value;
        }
        return static_cast<T>(-1);
    }
};

}  // namespace Qelt::Social
