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

/// How an effect is turned while it flies: not at all, along its way, or towards its target.
DESCRIBED_ENUM(TrackDirectionType, Fixed, Tangent, Target);

/// One value of any type, which can be read only as exactly that type. Copies are cheap and independent.
///
///     MixedValue::FromString("0, 1.5, 0", "vector3")->GetValue<Vector3>()
///
/// A text is held as `std::string` and an array as `std::vector`.
class MixedValue {
public:
    template <class T>
    static MixedValue New(T value) {
        MixedValue made;
        made.SetValue(std::move(value));
        return made;
    }

    /// Commas separate the parts of a vector or colour, and semicolons the elements of an array. What is not a finite
    /// number reads as 0. Too few parts give nothing, silently; an unknown `ctype` is logged as well.
    static std::optional<MixedValue> FromString(std::string_view value, std::string_view ctype);
    /// The names that `FromString` knows.
    static std::vector<std::string> GetRegisteredTypes();

    /// As `FromString` reads a "vector3".
    static std::string ToString(Vector3 vector);
    /// As `FromString` reads a "color_rgba255".
    static std::string ToString(Color color);

    /// Null while it holds nothing.
    const std::type_info* GetValueType() const { return value_ ? &value_->GetValueType() : nullptr; }

    template <class T>
    bool Holds() const {
        return value_ && value_->GetValueType() == typeid(T);
    }

    /// Nothing is converted: another type than the one held is logged and gives `T{}`.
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
