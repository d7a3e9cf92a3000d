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

/// Small helpers of the foundation.
namespace Qelt::SCommon {

inline constexpr float FLOAT_EPSILON = 1e-5f;

/// The prefix and a number that all prefixes share, counting from 1001.
std::string GetUniqueName(std::string_view prefix);

/// Where both have a key, the value of `src` wins.
template <class K, class V>
OrderedMap<K, V>& TableMerge(OrderedMap<K, V>& dest, const OrderedMap<K, V>& src) {
    for (const auto& [key, value] : src) dest[key] = value;
    return dest;
}

/// Each coordinate differs by less than the epsilon.
bool ApproximatelyVec3(Vector3 a, Vector3 b, float epsilon = FLOAT_EPSILON);
bool ApproximatelyVec2(Vector2 a, Vector2 b);

/// A copy at the same place under the same parent, or nothing for nothing. It is active whatever `show` says.
Ref<SceneObject> CloneGameObject(Ref<SceneObject> obj, bool show = true);

/// Whether the position lies beside, above or below the viewport.
bool IsOutScreen(const Camera& camera, Vector3 worldPos);
/// As `IsOutScreen`, with a tenth of the viewport as margin.
bool IsOutScreenEx(const Camera& camera, Vector3 worldPos);

/// Gives a type an attribute, when declared as a constant in that type's source file.
template <class Attribute>
struct AttributeMark {
    static inline Immortal<std::vector<std::type_index>> gMarked;

    explicit AttributeMark(const std::type_info& type) { gMarked->emplace_back(type); }
};

/// The types that have an `AttributeMark<T>`; those derived from them do not count.
template <class T>
std::vector<std::type_index> GetAllAttributedTypes() {
    return *AttributeMark<T>::gMarked;
}

/// "[1, 2, 3]". An empty optional or pointer adds no text.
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
