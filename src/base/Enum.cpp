/*
 * Builds a table from the text of an enum's member list, then searches it linearly by value or by
 * name.
 */
#include "base/Enum.h"

#include <algorithm>

#include "base/Strings.h"

EnumTable::EnumTable(std::string_view declaration) {
    int64_t value = 0;
    for (const std::string_view member : Strings::Split(declaration, ',')) {
        const auto sides = Strings::Split(member, '=');
        // An explicit value restarts the count: "Left, Right = 4, Up" gives 0, 4 and 5.
        if (sides.size() > 1) value = Strings::ParseNumber<int64_t>(sides[1]).value();
        const std::string_view name = Strings::Trim(sides[0]);
        // A trailing comma leaves an empty name, which is skipped.
        if (!name.empty()) members_.push_back({name, value++});
    }
}

std::string EnumTable::NameOf(int64_t value) const {
    // If members share a value, the one declared first names it.
    const auto member = std::ranges::find(members_, value, &Member::value);
    return member == members_.end() ? std::to_string(value) : std::string(member->name);
}

std::optional<int64_t> EnumTable::ValueOf(std::string_view name) const {
    const auto member = std::ranges::find(members_, name, &Member::name);
    return member == members_.end() ? std::nullopt : std::optional(member->value);
}
