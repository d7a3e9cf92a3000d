/*
 * Checks a cell in two passes: the column reads it as the client would, then the type of the value
 * that comes back picks a stricter parse of the same text.
 */
#include "foundation/config/CellCheck.h"

#include <cmath>

#include "base/Format.h"
#include "base/Strings.h"
#include "foundation/config/Column.h"

namespace Cfg::H {

int WholeNumber(const std::string& text) {
    const std::optional<int> number = Strings::ParseNumber<int>(text);
    return number ? *number : throw std::runtime_error(Format("\"{0}\" is not a whole number", text));
}

void CheckType(AnyColumn& column, const std::string& cell) {
    if (column.IsList() && !CParse::ReadArr(cell)) throw std::runtime_error("this is not a JSON array");
    const std::any value = column.Read(cell);
    if (cell.empty() || column.IsList() || value.type() == typeid(std::string)) return;
    if (value.type() == typeid(int)) {
        WholeNumber(cell);
    } else if (value.type() == typeid(float)) {
        // NAN replaces a text that does not parse, so the one finiteness test rejects it together
        // with infinite numbers.
        const bool isNumber = std::isfinite(Strings::ParseNumber<float>(cell).value_or(NAN));
        if (!isNumber) throw std::runtime_error(Format("\"{0}\" is not a number", cell));
    } else if (!CParse::ReadMap(cell).IsObject()) {
        throw std::runtime_error("this is not a JSON object");
    }
}

}  // namespace Cfg::H
