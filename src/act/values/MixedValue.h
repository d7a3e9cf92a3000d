#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "base/Enum.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt {

/// The direction in which an effect points during its flight: fixed, along its path, or towards the target.
DESCRIBED_ENUM(TrackDirectionType, Fixed, Tangent, Target);

/// Stores a value of any type. The value can be read only as exactly the same type. Copies are cheap and independent.
///
///     MixedValue::FromString("0, 1.5, 0", "vector3")->GetValue<Vector3>()
///
/// `FromString` stores texts as `std::string` and arrays as `std::vector`.
class MixedValue {
public:
    template <class T>
    static MixedValue New(T value) {
        MixedValue made;
        made.SetValue(std::move(value));
        return made;
    }

    /// Commas separate the parts of a vector or colour, semicolons the elements of an array. Invalid numbers are read
    /// as 0. Returns nothing if a part of the value is missing. In an array, a vector with missing parts becomes zero
    /// instead. Logs an error and returns nothing if `ctype` is unknown.
    static std::optional<MixedValue> FromString(std::string_view value, std::string_view ctype);
    /// The types that `FromString` accepts.
    static std::vector<std::string> GetRegisteredTypes();

    /// Returns a text that `FromString` reads as a "vector3".
    static std::string ToString(Vector3 vector);
    /// Returns a text that `FromString` reads as a "color_rgba255".
    static std::string ToString(Color color);

    /// Null if there is no value.
    const std::type_info* GetValueType() const { return value_ ? &value_->GetValueType() : nullptr; }

    template <class T>
    bool Holds() const {
        return value_ && value_->GetValueType() == typeid(T);
    }

    /// Does not convert: logs an error and returns `T{}` if the value has another type.
    template <class T>
    T GetValue() const {
        if (Holds<T>()) return static_cast<const MixedValueImpl<T>&>(*value_).Value;
        ReportWrongType(typeid(T));
        return T{};
    }

    template <class T>
    void SetValue(T value) {
        value_ = std::make_shared<const MixedValueImpl<T>>(std::move(value));
    }

private:
    struct IMixedValue {
        virtual ~IMixedValue() = default;
        virtual const std::type_info& GetValueType() const = 0;
    };

    template <class T>
    struct MixedValueImpl final : IMixedValue {
        explicit MixedValueImpl(T value) : Value(std::move(value)) {}
        const std::type_info& GetValueType() const override { return typeid(T); }

        T Value;
    };

    void ReportWrongType(const std::type_info& wanted) const;

    std::shared_ptr<const IMixedValue> value_;
};

}  // namespace Qelt
