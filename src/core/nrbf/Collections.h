#pragma once

#include <span>

#include "core/nrbf/Value.h"

/// The forms in which the format's standard library stores its maps and lists.
namespace Nrbf {

/// A class of the library that all of the client's stored classes belong to.
std::shared_ptr<const Class> FrameworkClass(std::string name, std::vector<Member> members);

using MapEntries = std::vector<std::pair<std::string, Value>>;

/// A map from texts to objects of one class.
Object MakeMap(const Class& valueClass, MapEntries entries);
Object MakeList(const Class& itemClass, std::vector<Value> items);
Array MakeTextArray(std::span<const std::string> texts);

/// The pairs of a map, each with the members "key" and "value".
std::span<const Value> PairsOf(const Value& map);
std::span<const Value> ItemsOf(const Value& list);

}  // namespace Nrbf
