/*
 * Gives checked access to the contents of a decoded value. The getters pass through one helper
 * that throws on a wrong type, and member lookup matches names in the class with values in the
 * object by position. References and pointers returned here lead into the value itself, except the
 * empty text for null.
 */
#include "core/nrbf/Value.h"

#include "base/Immortal.h"

namespace Nrbf {
namespace {

template <class T>
const T& Expect(const Value& value, const char* what) {
    if (const T* content = std::get_if<T>(&value.content)) return *content;
    throw Error(std::string("a value is not ") + what);
}

}  // namespace

Type Type::OfClass(std::string name, std::string library) {
    // Must be decided before `library` is moved away.
    const BinaryType kind = library.empty() ? BinaryType::SystemClass : BinaryType::Class;
    return {.kind = kind, .className = std::move(name), .library = std::move(library)};
}

// Returns false instead of throwing for other kinds of values. The library is not compared.
bool Value::IsObjectOf(std::string_view className) const {
    const Object* object = std::get_if<Object>(&content);
    return object && object->type->name == className;
}

bool Value::Boolean() const { return Expect<bool>(*this, "a truth value"); }

int64_t Value::Integer() const {
    // Widens 32-bit values, so callers need not care which width the stream used.
    if (const int32_t* narrow = std::get_if<int32_t>(&content)) return *narrow;
    return Expect<int64_t>(*this, "an integer");
}

const std::string& Value::Text() const {
    // Static, because the function returns a reference that must stay valid after the call.
    static Immortal<const std::string> none;
    return IsNull() ? *none : Expect<std::string>(*this, "a text");
}

const std::vector<Value>& Value::Items() const { return Expect<Array>(*this, "an array").items; }

const Value* Value::Find(std::string_view member) const {
    const Object& object = Expect<Object>(*this, "an object");
    const auto found = std::ranges::find(object.type->members, member, &Member::name);
    // The index in the class selects the value; `at` throws if the object has fewer values than
    // its class has members.
    return found == object.type->members.end() ? nullptr : &object.members.at(found - object.type->members.begin());
}

const Value& Value::operator[](std::string_view member) const {
    // A member that holds null is returned normally; only an absent one throws.
    if (const Value* value = Find(member)) return *value;
    throw Error("the member " + std::string(member) + " is missing");
}

}  // namespace Nrbf
