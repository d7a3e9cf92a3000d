// Reads a text as a value of each type. A resulting vector must be finite and must be the same after writing and
// reading.

#include "act/values/MixedValue.h"

#include <cmath>
#include <cstdlib>

using Qelt::MixedValue;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    MixedValue::FromString("1", text);
    for (const std::string& ctype : MixedValue::GetRegisteredTypes()) {
        const std::optional<MixedValue> value = MixedValue::FromString(text, ctype);
        if (!value && ctype.ends_with("_array")) std::abort();
        if (!value || !value->Holds<Vector3>()) continue;

        const auto vector = value->GetValue<Vector3>();
        const auto again = MixedValue::FromString(MixedValue::ToString(vector), ctype).value().GetValue<Vector3>();
        for (int axis = 0; axis < 3; ++axis) {
            if (!std::isfinite(vector[axis]) || !Maths::Approximately(vector[axis], again[axis])) std::abort();
        }
    }
    return 0;
}
