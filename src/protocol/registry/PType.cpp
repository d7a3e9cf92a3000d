/*
 * Keeps one process-wide registry that maps full names to types, and short names to ids and back.
 * Its constructor enters the whole schema; `RegisterType` goes through the same `Add`. Two
 * optional hooks share the registry and can take over the creation of types outside the schema and
 * the choice of a message's type.
 */
#include "protocol/registry/PType.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <unordered_map>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Utf.h"

namespace ProtoBuf {
namespace {

// Hashes UTF-16 units, not UTF-8 bytes, and wraps modulo 2^32. For example, "AB" gives 65 * 131 +
// 66 = 8581. The ids depend on this exact calculation.
uint32_t BKDRHash(std::string_view text) {
    uint32_t hash = 0;
    for (const char16_t unit : Utf::ToUtf16(text)) hash = hash * 131 + unit;
    return hash;
}

struct Registry {
    Registry() {
        for (const TypeInfo* type : SchemaTypes()) Add(type->fullName, *type);
    }

    // `metaName` is the key in `types` only; the id comes from `type.name`. The id maps hold views
    // of that name, not copies.
    void Add(std::string_view metaName, const TypeInfo& type) {
        types[std::string(metaName)] = &type;
        if (type.IsEnum()) return;
        const uint32_t id = BKDRHash(type.name);
        idByName[type.name] = id;
        nameById[id] = type.name;
    }

    // `std::less<>` lets `find` take a `std::string_view` without building a string.
    std::map<std::string, const TypeInfo*, std::less<>> types;
    std::unordered_map<std::string_view, uint32_t> idByName;
    std::unordered_map<uint32_t, std::string_view> nameById;
    PType::DelegateFunctionCreateInstance createInstance;
    PType::DelegateFunctionGetRealType getRealType;
};

Immortal<Registry> gRegistry;

bool IsInSchema(const TypeInfo& type) { return std::ranges::count(SchemaTypes(), &type) > 0; }

}  // namespace

void PType::RegisterType(std::string_view metaName, const TypeInfo& type) { gRegistry->Add(metaName, type); }

uint32_t PType::MsgName2ID(std::string_view name) {
    const auto entry = gRegistry->idByName.find(name);
    if (entry == gRegistry->idByName.end()) throw std::out_of_range(Format("No message class is named {0}", name));
    return entry->second;
}

std::string_view PType::MsgID2Name(uint32_t id) {
    const auto entry = gRegistry->nameById.find(id);
    if (entry == gRegistry->nameById.end()) throw std::out_of_range(Format("No message class has the id {0}", id));
    return entry->second;
}

const TypeInfo& PType::FindType(std::string_view metaName) {
    const TypeInfo* type = TryFindType(metaName);
    return type ? *type : throw std::out_of_range(Format("PropertyMeta : {0} is not registered!", metaName));
}

const TypeInfo* PType::TryFindType(std::string_view metaName) {
    const auto entry = gRegistry->types.find(metaName);
    return entry == gRegistry->types.end() ? nullptr : entry->second;
}

IMessage PType::CreateInstance(const TypeInfo& type) {
    const auto& hook = gRegistry->createInstance;
    // The hook is tested first, so the linear search of the schema is skipped when there is none.
    return hook && !IsInSchema(type) ? hook(type.fullName) : IMessage(type);
}

const TypeInfo& PType::GetPType(MessageView message) {
    const auto& hook = gRegistry->getRealType;
    return hook ? hook(message) : message.Type();
}

void PType::RegisterFunctionCreateInstance(DelegateFunctionCreateInstance hook) {
    gRegistry->createInstance = std::move(hook);
}

void PType::RegisterFunctionGetRealType(DelegateFunctionGetRealType hook) { gRegistry->getRealType = std::move(hook); }

}  // namespace ProtoBuf
