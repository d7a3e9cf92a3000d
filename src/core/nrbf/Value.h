#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// The binary object format [MS-NRBF], as far as the manifests need it. A stream is read into plain values and
/// written from them: nothing is ever created by a name that the stream gives.
namespace Nrbf {

/// A stream is malformed, or a value is not what its reader expects.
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
    /// A class without a library is one of the standard library.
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
    /// A structure is written where it is used, any other object after its holder.
    bool isStructure = false;
};

class Value;

struct Object {
    std::shared_ptr<const Class> type;
    /// One for each member of the class.
    std::vector<Value> members;
};

struct Array {
    std::shared_ptr<const Type> elementType;
    std::vector<Value> items;
};

/// Null, a primitive, a text, an object or an array. Asking for what it is not throws an `Error`.
class Value {
public:
    std::variant<std::monostate, bool, int32_t, int64_t, std::string, Object, Array> content;

    bool IsNull() const { return content.index() == 0; }
    bool IsObjectOf(std::string_view className) const;
    bool Boolean() const;
    int64_t Integer() const;
    /// Null reads as the empty text.
    const std::string& Text() const;
    const std::vector<Value>& Items() const;
    /// The member of an object; null when its class has none of that name.
    const Value* Find(std::string_view member) const;
    const Value& operator[](std::string_view member) const;
};

}  // namespace Nrbf
