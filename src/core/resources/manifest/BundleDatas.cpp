/*
 * Converts the manifest between `BundleDatas` and its file form, a tree of NRBF objects compressed
 * with ZLib. Writing turns each record into a list of values that is paired with a class
 * description, wraps both maps in a root object and compresses the result. Reading goes the
 * opposite way and fetches members by name. Errors inside the readers travel as exceptions and
 * become a `Failure` in `Deserialize` or `FromFile`, so a damaged file never yields a partly
 * filled manifest.
 */
#include "core/resources/manifest/BundleDatas.h"

#include "core/compression/ZLib.h"
#include "core/nrbf/Collections.h"
#include "core/nrbf/Reader.h"
#include "core/nrbf/Writer.h"

namespace AB {
namespace {

using Nrbf::BinaryType;
using Nrbf::PrimitiveType;

// Written as the class of the root object and required again by `Deserialize`, so changing it
// makes existing manifests unreadable.
constexpr char kRootClass[] = "AB.BundleDatas";

// The order of the members must match `MembersOf(const BundleData&)`, which supplies the values by
// position. The names must match those in `ReadBundleData`.
std::shared_ptr<const Nrbf::Class> BundleDataClass() {
    return Nrbf::FrameworkClass("AB.BundleData", {{"bundleHash", {BinaryType::String}},
                                                  {"bundleInPack", Nrbf::Type::Of(PrimitiveType::Boolean)},
                                                  {"bundleName", {BinaryType::String}},
                                                  {"bundleDependencies", {BinaryType::StringArray}},
                                                  {"bundleSize", Nrbf::Type::Of(PrimitiveType::Int64)}});
}

// Tied in the same way to `MembersOf(const BundleName&)` by order and to `ReadBundleName` by name.
std::shared_ptr<const Nrbf::Class> BundleNameClass() {
    return Nrbf::FrameworkClass("AB.BundleName", {{"atlasSprite", Nrbf::Type::Of(PrimitiveType::Boolean)},
                                                  {"bundleName", {BinaryType::String}},
                                                  {"atlasName", {BinaryType::String}},
                                                  {"spriteName", {BinaryType::String}}});
}

std::vector<Nrbf::Value> MembersOf(const BundleData& data) {
    // Stays null if the bundle has no dependency list. An empty list is written as an empty array
    // instead, so reading the file back keeps the two cases apart.
    Nrbf::Value dependencies;
    if (data.bundleDependencies) dependencies = {Nrbf::MakeTextArray(*data.bundleDependencies)};
    return {{data.bundleHash}, {data.bundleInPack}, {data.bundleName}, dependencies, {data.bundleSize}};
}

std::vector<Nrbf::Value> MembersOf(const BundleName& name) {
    return {{name.atlasSprite}, {name.bundleName}, {name.atlasName}, {name.spriteName}};
}

// Writes the entries in the map's order. All records share one class description, and the type of
// `Record` selects the `MembersOf` overload.
template <class Record>
Nrbf::Object WriteMap(const OrderedMap<std::string, Record>& map, const std::shared_ptr<const Nrbf::Class>& type) {
    Nrbf::MapEntries entries;
    for (const auto& [key, record] : map) entries.emplace_back(key, Nrbf::Value{Nrbf::Object{type, MembersOf(record)}});
    return Nrbf::MakeMap(*type, std::move(entries));
}

BundleData ReadBundleData(const Nrbf::Value& value) {
    BundleData data{.bundleHash = value["bundleHash"].Text(),
                    .bundleInPack = value["bundleInPack"].Boolean(),
                    .bundleName = value["bundleName"].Text(),
                    .bundleSize = value["bundleSize"].Integer()};
    // Null leaves `bundleDependencies` unset; an array, even an empty one, sets it.
    if (const Nrbf::Value& dependencies = value["bundleDependencies"]; !dependencies.IsNull()) {
        data.bundleDependencies.emplace();
        for (const Nrbf::Value& name : dependencies.Items()) data.bundleDependencies->push_back(name.Text());
    }
    return data;
}

BundleName ReadBundleName(const Nrbf::Value& value) {
    return {value["atlasSprite"].Boolean(), value["bundleName"].Text(), value["atlasName"].Text(),
            value["spriteName"].Text()};
}

// A repeated key rejects the whole manifest: the exception ends the reading of both maps, and
// `Deserialize` returns it as a failure.
template <class Record>
OrderedMap<std::string, Record> ReadMap(const Nrbf::Value& value, Record (*readRecord)(const Nrbf::Value&)) {
    OrderedMap<std::string, Record> map;
    for (const Nrbf::Value& pair : Nrbf::PairsOf(value)) {
        if (!map.Add(pair["key"].Text(), readRecord(pair["value"]))) throw Nrbf::Error("a map repeats a key");
    }
    return map;
}

}  // namespace

Bytes BundleDatas::Serialize(const BundleDatas& o) {
    Nrbf::Object datas = WriteMap(o.Datas, BundleDataClass());
    Nrbf::Object names = WriteMap(o.Names, BundleNameClass());
    // The root's description needs the class names of both maps, so it must be built before the
    // maps are moved into the root object below.
    const auto type = Nrbf::FrameworkClass(kRootClass, {{"Datas", Nrbf::Type::OfClass(datas.type->name)},
                                                        {"Names", Nrbf::Type::OfClass(names.type->name)}});
    return Nrbf::Write({type, {{std::move(datas)}, {std::move(names)}}});
}

// Catches only `Nrbf::Error`. Any other exception passes through to the caller; `FromFile` catches
// those derived from `std::exception`.
Result<BundleDatas> BundleDatas::Deserialize(ByteView arr) {
    try {
        const Nrbf::Value root = Nrbf::Read(arr);
        // Checked before any member is read, so that a well-formed file with a different root gets
        // a clear message.
        if (!root.IsObjectOf(kRootClass)) return Failure{std::string("the root is not an ") + kRootClass};
        return BundleDatas{ReadMap(root["Datas"], ReadBundleData), ReadMap(root["Names"], ReadBundleName)};
    } catch (const Nrbf::Error& error) {
        return Failure{error.what()};
    }
}

Bytes BundleDatas::ToFile() const { return Crypto::ZLib::Zip(Serialize(*this)); }

// The wider catch also covers exceptions thrown while decompressing, so callers such as
// `InitBundleManifest` can rely on the `Result` alone.
Result<BundleDatas> BundleDatas::FromFile(ByteView file) {
    try {
        return Deserialize(Crypto::ZLib::UnZip(file));
    } catch (const std::exception& error) {
        return Failure{error.what()};
    }
}

}  // namespace AB
