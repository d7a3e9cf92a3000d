#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// The binary object format [MS-NRBF], limited to what manifests need. Streams are converted from and to plain values;
/// a stream cannot create objects of the program's classes.
namespace Nrbf {

/// Thrown if a stream is malformed or a value has another type than expected.
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
};

enum class BinaryType : uint8_t {
    Primitive,
    String,
    Object,
    SystemClass,
    Class,
    ObjectArray,
    StringArray,
    PrimitiveArray
};

enum class PrimitiveType : uint8_t { Boolean = 1, Int32 = 8, Int64 = 9 };

/// The declared type of a member or of an array's elements.
struct Type {
    BinaryType kind = BinaryType::Object;
    PrimitiveType primitive = PrimitiveType::Int32;
    std::string className;
    std::string library;

    static Type Of(PrimitiveType primitive) { return {BinaryType::Primitive, primitive}; }
    /// Without a library, the class belongs to the standard library.
    static Type OfClass(std::string name, std::string library = {});
};

struct Member {
    std::string name;
    Type type;
};

struct Class {
    std::string name;
    /// Empty for a class of the standard library.
    std::string library;
    std::vector<Member> members;
    /// True if the objects of the class are written in place. Other objects are written later and referenced by id.
    bool isStructure = false;
};

class Value;

struct Object {
    std::shared_ptr<const Class> type;
    /// The values of the members, in the order of `type->members`.
    std::vector<Value> members;
};

struct Array {
    std::shared_ptr<const Type> elementType;
    std::vector<Value> items;
};

/// Null, a primitive, a text, an object or an array. The getters throw an `Error` if the value has another type.
class Value {
public:
    std::variant<std::monostate, bool, int32_t, int64_t, std::string, Object, Array> content;

    bool IsNull() const { return content.index() == 0; }
    bool IsObjectOf(std::string_view className) const;
    bool Boolean() const;
    int64_t Integer() const;
    /// Returns an empty text for null.
    const std::string& Text() const;
    const std::vector<Value>& Items() const;
    /// Returns a member of the object, or null if the class has no such member.
    const Value* Find(std::string_view member) const;
    const Value& operator[](std::string_view member) const;
};

}  // namespace Nrbf
