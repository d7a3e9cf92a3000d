#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "protocol/codec/IMessage.h"

namespace ProtoBuf {

/// Knows the protocol's types by name and its message classes by id, the hash of the short name. It holds the whole
/// schema from its first use. Any thread may look up, as long as none registers at the same time.
class PType {
public:
    using DelegateFunctionCreateInstance = std::function<IMessage(std::string_view fullName)>;
    using DelegateFunctionGetRealType = std::function<const TypeInfo&(MessageView message)>;

    /// Replaces earlier entries of the same name or id. An enumeration gets no id. The type outlives the registry.
    static void RegisterType(std::string_view metaName, const TypeInfo& type);

    /// By the short name, "LoginAck". Throws `std::out_of_range` for a name that is not registered.
    static uint32_t MsgName2ID(std::string_view name);
    /// The short name, "LoginAck". Throws `std::out_of_range` for an id that is not registered.
    static std::string_view MsgID2Name(uint32_t id);

    /// By the full name, "cspb.LoginAck". Throws `std::out_of_range` for a name that is not registered.
    static const TypeInfo& FindType(std::string_view metaName);
    static const TypeInfo* TryFindType(std::string_view metaName);

    /// A message with all fields at their defaults. The creation hook makes those that the schema does not have.
    static IMessage CreateInstance(const TypeInfo& type);
    /// The message's own type, unless the look-up hook says otherwise.
    static const TypeInfo& GetPType(MessageView message);

    static void RegisterFunctionCreateInstance(DelegateFunctionCreateInstance hook);
    static void RegisterFunctionGetRealType(DelegateFunctionGetRealType hook);
};

}  // namespace ProtoBuf
