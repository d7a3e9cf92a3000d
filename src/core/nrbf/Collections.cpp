/*
 * Builds maps, lists and text arrays as plain value trees in the layout of the standard collection
 * classes, and reads the entries back out of such trees. Each map or list gets a class description
 * of its own, which grows together with its single object, so member names and values stay in
 * step. The reading functions return views into the given value instead of copies, so that value
 * must outlive them.
 */
#include "core/nrbf/Collections.h"

namespace Nrbf {
namespace {

constexpr char kFrameworkLibrary[] = "Framework, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
// Never destroyed, because a thread may use them while the program exits.
const std::string& kGeneric = *new std::string("System.Collections.Generic.");
const std::string& kTextArgument = *new std::string("[System.String]");

std::string TypeArgument(const Class& type) { return "[" + type.name + ", " + type.library + "]"; }

// The object has no members; its class name alone carries the information.
Object SystemObject(std::string className) { return {std::make_shared<Class>(Class{std::move(className)})}; }

/// Adds a member to the class, and its value to `object`. `object` must be the only object of the class, because the
/// value is not added to other objects.
void AddMember(Class& type, Object& object, Member member, Value value) {
    // Both lists must grow together, because a member's value is found by the position of its name
    // in the class.
    type.members.push_back(std::move(member));
    object.members.push_back(std::move(value));
}

/// Returns 0 for an empty map, otherwise a prime number.
int32_t BucketCount(int32_t entries) {
    if (entries == 0) return 0;
    // Tries odd numbers from the entry count upwards, at least 3. For 8 entries it starts at 9,
    // which 3 divides, and returns 11; for 4 entries it returns 5.
    for (int32_t count = std::max(entries, 3) | 1;; count += 2) {
        int32_t divisor = 3;
        while (divisor * divisor <= count && count % divisor != 0) divisor += 2;
        // No divisor up to the square root was found, so the number is prime.
        if (divisor * divisor > count) return count;
    }
}

Array MakePairs(const std::string& pairName, const Class& valueClass, MapEntries entries) {
    // All pairs share this one class description. They are structures, so they are written inside
    // the array rather than referenced by id.
    const auto pairClass = std::make_shared<Class>(
        Class{.name = pairName,
              .members = {{"key", {BinaryType::String}}, {"value", Type::OfClass(valueClass.name, valueClass.library)}},
              .isStructure = true});
    Array pairs{std::make_shared<Type>(Type::OfClass(pairName))};
    for (auto& [key, value] : entries) pairs.items.push_back({Object{pairClass, {{std::move(key)}, std::move(value)}}});
    return pairs;
}

}  // namespace

std::shared_ptr<const Class> FrameworkClass(std::string name, std::vector<Member> members) {
    return std::make_shared<Class>(Class{std::move(name), kFrameworkLibrary, std::move(members)});
}

Object MakeMap(const Class& valueClass, MapEntries entries) {
    const std::string arguments = "`2[" + kTextArgument + "," + TypeArgument(valueClass) + "]";
    const std::string comparer = kGeneric + "GenericEqualityComparer`1[" + kTextArgument + "]";
    const std::string pair = kGeneric + "KeyValuePair" + arguments;
    // Must be taken before `entries` is moved into the pairs.
    const auto count = static_cast<int32_t>(entries.size());

    // Stays modifiable here although `Object` refers to it as const; the members added below
    // become visible through the object as well.
    const auto type = std::make_shared<Class>(Class{kGeneric + "Dictionary" + arguments});
    Object map{type};
    AddMember(*type, map, {"Version", Type::Of(PrimitiveType::Int32)}, {count});
    AddMember(*type, map, {"Comparer", Type::OfClass(comparer)}, {SystemObject(comparer)});
    AddMember(*type, map, {"HashSize", Type::Of(PrimitiveType::Int32)}, {BucketCount(count)});
    // An empty map has no "KeyValuePairs" member at all, and `PairsOf` treats its absence as an
    // empty map.
    if (count > 0) {
        AddMember(*type, map, {"KeyValuePairs", Type::OfClass(pair + "[]")},
                  {MakePairs(pair, valueClass, std::move(entries))});
    }
    return map;
}

Object MakeList(const Class& itemClass, std::vector<Value> items) {
    // Must be taken before `items` is moved. The array has no spare slots, so its length equals
    // "_size".
    const auto count = static_cast<int32_t>(items.size());
    const auto itemType = std::make_shared<Type>(Type::OfClass(itemClass.name, itemClass.library));

    const auto type = std::make_shared<Class>(Class{kGeneric + "List`1[" + TypeArgument(itemClass) + "]"});
    Object list{type};
    AddMember(*type, list, {"_items", Type::OfClass(itemClass.name + "[]", itemClass.library)},
              {Array{itemType, std::move(items)}});
    AddMember(*type, list, {"_size", Type::Of(PrimitiveType::Int32)}, {count});
    AddMember(*type, list, {"_version", Type::Of(PrimitiveType::Int32)}, {count});
    return list;
}

Array MakeTextArray(std::span<const std::string> texts) {
    Array array{std::make_shared<Type>(Type{BinaryType::String})};
    for (const std::string& text : texts) array.items.push_back({text});
    return array;
}

std::span<const Value> PairsOf(const Value& map) {
    const Value* pairs = map.Find("KeyValuePairs");
    // Covers a missing member and one that holds null. Any other value that is not an array makes
    // `Items` throw.
    if (!pairs || pairs->IsNull()) return {};
    return pairs->Items();
}

std::span<const Value> ItemsOf(const Value& list) {
    // "_items" may have more slots than the list has entries: with 4 slots and a "_size" of 3, the
    // last slot is left out.
    const std::span<const Value> slots = list["_items"].Items();
    const int64_t count = list["_size"].Integer();
    // `first` does not check its argument, so a count outside the slots has to be rejected
    // beforehand.
    if (count < 0 || count > std::ssize(slots)) throw Error("the count of a list exceeds its items");
    return slots.first(count);
}

}  // namespace Nrbf
