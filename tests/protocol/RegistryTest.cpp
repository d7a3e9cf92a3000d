/*
 * Tests the registry that connects message classes with names and numeric ids, and the envelope
 * that puts a class name in front of an encoded message. Types outside the schema are made by
 * renaming a copy of Coord's description. The registry is global: types and functions registered
 * by one test remain for the next, so replaced functions must be reset before a test ends.
 */
#include "protocol/messages/Login.h"
#include "protocol/registry/PType.h"
#include "protocol/registry/ProtoHelper.h"
#include "tests/protocol/WireBytes.h"

namespace ProtoBuf {
namespace {

/// A class outside the schema with the fields of `Coord`. The names must outlive the returned value.
TypeInfo CoordNamed(std::string_view fullName, std::string_view name) {
    TypeInfo type = cspb::Coord::kType;
    type.fullName = fullName;
    type.name = name;
    return type;
}

TEST(PType, AnIdIsTheHashOfTheShortName) {
    EXPECT_EQ(PType::MsgName2ID("LoginAck"), 1070549456u);
    EXPECT_EQ(PType::MsgName2ID("Coord"), 2803083529u);
    EXPECT_EQ(PType::MsgName2ID("Post"), 181767332u);

    // The hash works on characters, not on UTF-8 bytes: 'A' is 65 and 'é' is 0xE9, so the id is 65
    // * 131 + 233 = 8748. The type is static so that it outlives the test, as the registry does.
    static const TypeInfo kWide = CoordNamed("other.Aé", "Aé");
    PType::RegisterType(kWide.fullName, kWide);
    EXPECT_EQ(PType::MsgName2ID("Aé"), 65 * 131 + 0xE9);
}

TEST(PType, ClassesHaveUniqueIdsAndEnumerationsHaveNone) {
    for (const TypeInfo* type : SchemaTypes()) {
        // Compares addresses: the registry must hand out the schema's own description, not a copy.
        EXPECT_EQ(&PType::FindType("cspb." + std::string(type->name)), type);
        if (type->IsEnum()) {
            EXPECT_THROW(PType::MsgName2ID(type->name), std::out_of_range);
            EXPECT_THROW(PType::CreateInstance(*type), std::invalid_argument);
        } else {
            EXPECT_EQ(PType::MsgID2Name(PType::MsgName2ID(type->name)), type->name);
        }
    }
}

TEST(PType, RejectsUnregisteredNamesAndIds) {
    // Ids are looked up by the short name but types by the full name, so each lookup refuses the
    // other's form.
    EXPECT_THROW(PType::MsgName2ID("cspb.LoginAck"), std::out_of_range);
    EXPECT_THROW(PType::MsgID2Name(1), std::out_of_range);
    EXPECT_THAT([] { PType::FindType("LoginAck"); },
                FailsWith(std::out_of_range("PropertyMeta : LoginAck is not registered!")));
}

TEST(PType, RegisteredFunctionsHandleTypesOutsideTheSchema) {
    static const TypeInfo kOutside = CoordNamed("other.Spot", "Spot");
    // Stores the name it receives in the created message, which lets the test see that the full
    // name was passed. Coord, a schema type, must still be created as itself while this function
    // is registered.
    PType::RegisterFunctionCreateInstance(
        [](std::string_view fullName) { return IMessage(cspb::Server{.name = std::string(fullName)}); });
    EXPECT_EQ(PType::CreateInstance(kOutside).As<cspb::Server>().name, "other.Spot");
    EXPECT_EQ(&PType::CreateInstance(cspb::Coord::kType).Type(), &cspb::Coord::kType);

    PType::RegisterFunctionGetRealType([](MessageView) -> const TypeInfo& { return kOutside; });
    // 0x0A is the length of "other.Spot", 10 bytes. The default Coord adds no bytes after it.
    EXPECT_EQ(ProtoHelper::EncodeWithName(cspb::Coord()), ToBytes("\x0Aother.Spot"));

    // Empty functions remove the registered ones, which would otherwise affect later tests.
    PType::RegisterFunctionCreateInstance({});
    PType::RegisterFunctionGetRealType({});
}

TEST(ProtoHelper, AnEnvelopeContainsItsClass) {
    const Bytes envelope = ProtoHelper::EncodeWithName(cspb::Coord{.X = 3});
    // The lengths are octal because a hexadecimal escape would swallow the 'c' of "cspb" as
    // another digit. \012 is the length 10; \010 is the tag of field 1 and \003 its value.
    EXPECT_EQ(envelope, ToBytes("\012cspb.Coord\010\003"));
    const auto [message, name] = ProtoHelper::DecodeWithName(envelope);
    EXPECT_EQ(name, "Coord");
    EXPECT_EQ(message.As<cspb::Coord>().X, 3);

    // The three failures are a missing length, a length of 10 with only 4 bytes behind it, and a
    // complete name that is not registered.
    EXPECT_THROW(ProtoHelper::DecodeWithName({}), InvalidProtocolBufferException);
    EXPECT_THROW(ProtoHelper::DecodeWithName(AsBytes("\012cspb")), InvalidProtocolBufferException);
    EXPECT_THROW(ProtoHelper::DecodeWithName(AsBytes("\004cspb")), std::out_of_range);
}

TEST(ProtoHelper, ANameHasAtMost255Bytes) {
    const std::string name(256, 'n');
    // Skips one of the 256 characters, leaving the longest permitted name. Its envelope has 1
    // length byte and 255 name bytes, so 256 in all.
    const TypeInfo longest = CoordNamed(std::string_view(name).substr(1), "n");
    const TypeInfo tooLong = CoordNamed(name, "n");
    EXPECT_EQ(ProtoHelper::EncodeWithName(IMessage(longest)).size(), 256);
    EXPECT_THAT([&] { ProtoHelper::EncodeWithName(IMessage(tooLong)); },
                FailsWith(std::length_error("PB:name->" + name + " is To Long 256 > 255")));
}

}  // namespace
}  // namespace ProtoBuf
