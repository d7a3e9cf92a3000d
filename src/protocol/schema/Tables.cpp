// Includes the schema three times: for the members of enumerations, for the fields of records, and for the list of
// types.

#include <initializer_list>

#include "protocol/messages/All.h"
#include "protocol/schema/MakeField.h"

// First pass: enumerations only. It must come before the records, because `MakeField` reads
// `kTypeOf` for each field's type and needs these specializations to be declared by then.
#define RECORD_AHEAD(Name)
#define RECORD(Name, ...)
// `MEMBER(1, Gold)` becomes "Gold=1,". Adjacent literals then join into one text for the
// `EnumTable`.
#define MEMBER(value, name) #name "=" #value ","
// The table is built on the first call and never deleted, so it stays usable while static objects
// are destroyed. The leading "" keeps the argument a valid literal if there are no members. The
// `cspb::Name()` argument only selects the overload.
#define ENUMERATION(Name, ...)                                                                                       \
    const EnumTable& cspb::DescribeEnum(cspb::Name) {                                                                \
        static const auto* const table = new EnumTable("" __VA_ARGS__);                                              \
        return *table;                                                                                               \
    }                                                                                                                \
    namespace ProtoBuf {                                                                                             \
    constexpr TypeInfo k##Name##Type{.fullName = "cspb." #Name, .name = #Name, .members = []() -> const EnumTable& { \
                                         return DescribeEnum(cspb::Name());                                          \
                                     }};                                                                             \
    template <>                                                                                                      \
    constexpr const TypeInfo* kTypeOf<cspb::Name> = &k##Name##Type;                                                  \
    }
#include "protocol/messages/All.def"
#include "protocol/schema/EndNotation.inc"

// Second pass: each record gets its field table and the definition of its `kType`.
#define RECORD_AHEAD(Name)
#define ENUMERATION(Name, ...)
// `Owner` is the alias that `RECORD` declares around the fields. The trailing comma separates the
// entries of the list.
#define MARKED(number, name, ...) MakeField<decltype(Owner::name)>(number, #name, offsetof(Owner, name), {__VA_ARGS__}),
#define FIELD(number, name, ...) MARKED(number, name)
#define ZIGZAG(number, name, ...) MARKED(number, name, .zigZag = true)
#define SECRET(number, name, ...) MARKED(number, name, .secret = true)
#define ONEOF(number, name, ...) MARKED(number, name, .oneOf = true)
// Designators must follow the order of the members in `FieldMarks`.
#define ONEOF_ZIGZAG(number, name, ...) MARKED(number, name, .zigZag = true, .oneOf = true)
// The namespace for each record keeps its `Owner` and `kFields` apart from the others. An
// `std::initializer_list` may be empty, which an array may not, so records without fields compile.
// `constinit` rejects a type that would need initialization at run time, so static constructors
// can use it.
#define RECORD(Name, ...)                                                \
    namespace ProtoBuf::Name##Table {                                    \
        using Owner = cspb::Name;                                        \
        constexpr std::initializer_list<FieldInfo> kFields{__VA_ARGS__}; \
    }                                                                    \
    constinit const ProtoBuf::TypeInfo cspb::Name::kType =               \
        ProtoBuf::MakeRecordType<cspb::Name>("cspb." #Name, #Name, ProtoBuf::Name##Table::kFields);
#include "protocol/messages/All.def"
#include "protocol/schema/EndNotation.inc"

// Third pass: each type shrinks to one pointer in the array below, and its fields or members are
// dropped.
#define RECORD_AHEAD(Name)
#define RECORD(Name, ...) kTypeOf<cspb::Name>,
// `kTypeOf` covers both sorts of type, so one expansion serves them.
#define ENUMERATION RECORD

std::span<const ProtoBuf::TypeInfo* const> ProtoBuf::SchemaTypes() {
    static constexpr const TypeInfo* kTypes[] = {
#include "protocol/messages/All.def"
    };
    // The array is static, so the span stays valid after the return.
    return kTypes;
}
