#pragma once

#include <span>

#include "core/nrbf/Value.h"

/// Creates and reads maps and lists. The binary format stores them as objects of the classes "Dictionary" and "List" in
/// "System.Collections.Generic".
namespace Nrbf {

/// Describes a class of the library "Framework", for example "AB.BundleData".
std::shared_ptr<const Class> FrameworkClass(std::string name, std::vector<Member> members);

using MapEntries = std::vector<std::pair<std::string, Value>>;

/// Returns a map from texts to objects of `valueClass`.
Object MakeMap(const Class& valueClass, MapEntries entries);
Object MakeList(const Class& itemClass, std::vector<Value> items);
Array MakeTextArray(std::span<const std::string> texts);

/// Returns the pairs of a map, each with the members "key" and "value".
std::span<const Value> PairsOf(const Value& map);
std::span<const Value> ItemsOf(const Value& list);

}  // namespace Nrbf
