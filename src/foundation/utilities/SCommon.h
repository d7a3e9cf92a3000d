#pragma once

#include <ranges>
#include <typeindex>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "base/Strings.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class Camera;
class SceneObject;

namespace Qelt::SCommon {

inline constexpr float FLOAT_EPSILON = 1e-5f;

/// Returns the prefix and a number. The number starts at 1001 and increases with every call.
std::string GetUniqueName(std::string_view prefix);

/// Copies the entries of `src` to `dest` and replaces those with the same keys.
template <class K, class V>
OrderedMap<K, V>& TableMerge(OrderedMap<K, V>& dest, const OrderedMap<K, V>& src) {
    for (const auto& [key, value] : src) dest[key] = value;
    return dest;
}

/// True if each coordinate differs by less than `epsilon`.
bool ApproximatelyVec3(Vector3 a, Vector3 b, float epsilon = FLOAT_EPSILON);
bool ApproximatelyVec2(Vector2 a, Vector2 b);

/// Returns an active copy with the same position and parent, or null if `obj` is null. `show` is ignored.
Ref<SceneObject> CloneGameObject(Ref<SceneObject> obj, bool show = true);

/// True if the position is outside the viewport. Positions behind the camera may count as inside.
bool IsOutScreen(const Camera& camera, Vector3 worldPos);
/// Like `IsOutScreen`, but with a margin of a tenth of the viewport.
bool IsOutScreenEx(const Camera& camera, Vector3 worldPos);

/// Marks a type with an attribute. Example: `const AttributeMark<Shiny> kCoinIsShiny(typeid(Coin));` in `Coin.cpp`.
template <class Attribute>
struct AttributeMark {
    static inline Immortal<std::vector<std::type_index>> gMarked;

    explicit AttributeMark(const std::type_info& type) { gMarked->emplace_back(type); }
};

/// Returns the types with an `AttributeMark<T>`, without their derived types.
template <class T>
std::vector<std::type_index> GetAllAttributedTypes() {
    return *AttributeMark<T>::gMarked;
}

/// Returns a text such as "[1, 2, 3]". Empty optionals and null pointers become empty texts.
std::string ListToString(const std::ranges::range auto& list) {
    std::vector<std::string> texts;
    for (const auto& item : list) {
        if constexpr (std::is_constructible_v<FormatArgument, decltype(item)>) {
            texts.push_back(ToText(item));
        } else {
            texts.push_back(item ? ToText(*item) : "");
        }
    }
    return "[" + Strings::Join(texts, ", ") + "]";
}

}  // namespace Qelt::SCommon
