/*
 * Walks through every type of the schema and checks properties that all of them must have, so a
 * newly added message is covered without a test of its own. Filler uses the field descriptions to
 * put values into a message of any class, and ExpectToSurvive sends that message through bytes and
 * JSON and compares the results. The other tests examine the descriptions themselves: totals,
 * unique numbers, secret marks and the names of enumeration members.
 */
#include <set>

#include "base/Format.h"
#include "protocol/codec/MessageJson.h"
#include "protocol/messages/Login.h"
#include "protocol/registry/PType.h"
#include "protocol/schema/VisitScalar.h"
#include "tests/protocol/WireBytes.h"

namespace ProtoBuf {
namespace {

/// Gives each field a unique value, and each list and map two entries. Sets only the chosen member of a oneof.
class Filler {
public:
    explicit Filler(size_t oneOfChoice) : oneOfChoice_(oneOfChoice) {}

    void Fill(const TypeInfo& type, void* record, int depth = 0) {
        size_t oneOfMember = 0;
        for (const FieldInfo& field : type.fields) {
            // The counter advances only for members of a oneof, because && stops at other fields.
            // With three members, choice 1 skips the first and third, and choice 3 skips them all.
            // Nested records use the same choice.
            if (field.shape == FieldShape::OneOf && oneOfMember++ != oneOfChoice_) continue;
            // Ends the descent into records that contain their own type, directly or through
            // others. Record fields at this depth stay unset.
            if (field.kind == ValueKind::Record && depth == kDeepest) continue;
            const bool many =
                field.container && field.shape != FieldShape::Optional && field.shape != FieldShape::OneOf;
            // AddTo is called once per entry, and the value is written to the address it returns.
            for (int count = many ? 2 : 1; count > 0; --count) FillValue(field, field.AddTo(record), depth);
        }
    }

private:
    static constexpr int kDeepest = 5;

    void FillValue(const FieldInfo& field, void* value, int depth) {
        if (field.kind == ValueKind::Record) return Fill(*field.type, value, depth + 1);
        ++serial_;
        VisitScalar(field.kind, value, [&]<class T>(T& scalar) {
            if constexpr (std::is_same_v<T, std::string>) {
                scalar = Format("é{0}", serial_);
            } else {
                // Odd numbers stay small and positive; even ones become negative and large. For
                // serial 2, a 4-byte value is -(2 << 8) = -512 and an 8-byte value is -(2 << 33) =
                // -17179869184, which would not survive being cut to 32 bits.
                scalar = static_cast<T>(serial_ % 2 ? serial_ : -(serial_ << (sizeof(T) == 8 ? 33 : 8)));
            }
        });
    }

    size_t oneOfChoice_;
    // Keeps counting across nested records and list entries, so that swapped fields or entries
    // show up as differences.
    int64_t serial_ = 0;
};

// Comparing text and bytes avoids the need for a comparison operator on messages whose class is
// known only at run time.
void ExpectToSurvive(const IMessage& message) {
    const Bytes bytes = message.ToBytes();
    const Json json = MessageToJson(message);

    IMessage decoded(message.Type());
    decoded.Decode(bytes);
    // Decoding again into the filled message must replace its contents. If lists were appended to,
    // their two entries would become four and the JSON would differ.
    decoded.Decode(bytes);
    EXPECT_EQ(MessageToJson(decoded).ToString(), json.ToString());
    EXPECT_EQ(decoded.ToBytes(), bytes);

    IMessage parsed(message.Type());
    // The message is an empty error text on success, so a failure prints the path of the refused
    // field.
    EXPECT_EQ(ReadMessageJson(parsed.Type(), parsed.Address(), *Json::Parse(json.ToString())).Error(), "");
    EXPECT_EQ(parsed.ToBytes(), bytes);
}

TEST(Schema, EveryClassIsRestoredFromBytesAndJson) {
    for (const TypeInfo* type : SchemaTypes()) {
        if (type->IsEnum()) continue;
        SCOPED_TRACE(type->name);
        const auto oneOfMembers = std::ranges::count(type->fields, FieldShape::OneOf, &FieldInfo::shape);
        // Runs one step past the last member, for the case in which no member of the oneof is set.
        // A class without a oneof is tested exactly once.
        for (int choice = 0; choice <= oneOfMembers; ++choice) {
            IMessage message(*type);
            Filler(choice).Fill(*type, message.Address());
            ExpectToSurvive(message);
        }
    }
}

/// Detects lost messages and fields. Update this line when the servers' protocol changes.
constexpr char kSizeOfTheServers[] =
    "779 classes, 73 of them empty, 194 with an error code; 1877 fields; 48 enumerations; 505 error codes";

TEST(Schema, HasTheSizeOfTheServersSchema) {
    size_t classes = 0, fields = 0, withoutFields = 0, withErrCode = 0;
    const TypeInfo* errCode = &PType::FindType("cspb.ErrCode");
    for (const TypeInfo* type : SchemaTypes()) {
        if (type->IsEnum()) continue;
        ++classes;
        fields += type->fields.size();
        withoutFields += type->fields.empty();
        // Matches fields by the address of their type description and adds one per matching field.
        withErrCode += std::ranges::count(type->fields, errCode, &FieldInfo::type);
    }
    EXPECT_EQ(Format("{0} classes, {1} of them empty, {2} with an error code; {3} fields; {4} enumerations; "
                     "{5} error codes",
                     classes, withoutFields, withErrCode, fields, SchemaTypes().size() - classes,
                     errCode->members().Members().size()),
              kSizeOfTheServers);
}

TEST(Schema, FieldNumbersAreUnique) {
    for (const TypeInfo* type : SchemaTypes()) {
        // A fresh set for each type, since numbers need to be unique only within it. insert
        // reports false in second if the number was already there.
        std::set<int64_t> numbers;
        for (const FieldInfo& field : type->fields) {
            EXPECT_TRUE(numbers.insert(WireFormat::GetTagFieldNumber(field.tag)).second) << type->name << field.name;
        }
        if (!type->IsEnum()) continue;
        for (const auto& member : type->members().Members())
            EXPECT_TRUE(numbers.insert(member.value).second) << member.name;
    }
}

TEST(Schema, MarksFieldsNamedLikeCredentialsAsSecret) {
    for (const TypeInfo* type : SchemaTypes()) {
        for (const FieldInfo& field : type->fields) {
            // Lower case makes "accessToken" match "token". The rule works in one direction only:
            // a secret field may have any other name.
            const std::string name = Strings::ToLower(field.name);
            for (const char* word : {"token", "password", "secret"}) {
                EXPECT_TRUE(field.secret || !Strings::Contains(name, word)) << type->name << '.' << field.name;
            }
        }
    }
}

TEST(Schema, EnumerationsPrintTheMemberOrElseTheNumber) {
    EXPECT_EQ(ToText(cspb::ErrCode(5)), "ErrCodeServerNotFound");
    EXPECT_EQ(ToText(cspb::ErrCode(3024)), "ErrcodeQueueQueueLost");
    // No member has this value, so the number itself is printed.
    EXPECT_EQ(ToText(cspb::ErrCode(9028)), "9028");
}

}  // namespace
}  // namespace ProtoBuf
