#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "protocol/codec/IMessage.h"

namespace ProtoBuf {

/// Finds the protocol's types by name, and its message classes by id, which is the hash of the short name. Contains the
/// whole schema from the start. Look-ups are thread-safe unless another thread registers a type.
class PType {
public:
    using DelegateFunctionCreateInstance = std::function<IMessage(std::string_view fullName)>;
    using DelegateFunctionGetRealType = std::function<const TypeInfo&(MessageView message)>;

    /// Replaces an entry with the same name or id. Enumerations have no id. `type` must outlive the registry.
    static void RegisterType(std::string_view metaName, const TypeInfo& type);

    /// Takes the short name, such as "LoginAck". Throws `std::out_of_range` if it is not registered.
    static uint32_t MsgName2ID(std::string_view name);
    /// Returns the short name, such as "LoginAck". Throws `std::out_of_range` if no message class has this id.
    static std::string_view MsgID2Name(uint32_t id);

    /// Takes the full name, such as "cspb.LoginAck". Throws `std::out_of_range` if it is not registered.
    static const TypeInfo& FindType(std::string_view metaName);
    static const TypeInfo* TryFindType(std::string_view metaName);

    /// Returns a message with all fields at their defaults. Types outside the schema are created by the registered
    /// function, if there is one.
    static IMessage CreateInstance(const TypeInfo& type);
    /// If `RegisterFunctionGetRealType` has set a function, returns its result. Otherwise returns the message's type.
    static const TypeInfo& GetPType(MessageView message);

    static void RegisterFunctionCreateInstance(DelegateFunctionCreateInstance hook);
    static void RegisterFunctionGetRealType(DelegateFunctionGetRealType hook);
};

}  // namespace ProtoBuf
