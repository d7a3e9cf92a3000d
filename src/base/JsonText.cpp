/*
 * Picks the text by the value's type, so strings lose their JSON quotes.
 */
#include "base/JsonText.h"

#include "base/Format.h"

std::string PlainText(const Json& value) {
    if (value.IsNull()) return "";
    if (value.IsBool()) return ToText(value.AsBool());
    return value.IsString() ? value.AsString() : value.ToString();
}
