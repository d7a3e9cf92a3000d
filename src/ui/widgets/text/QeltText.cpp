/*
 * Shows the localized text if there is a key and the label's own text otherwise, in both cases
 * with written line breaks turned into line feeds. The text is looked up on each call of
 * `GetText`, so the setters just mark it as dirty.
 */
#include "ui/widgets/text/QeltText.h"

#include "base/Strings.h"
#include "core/localization/LocalizationMgr.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltText);

void QeltText::Describe(Fields& fields) {
    Text::Describe(fields);
    fields.Field("m_Key", &QeltText::key_);
    fields.Field("m_LanguageIndex", &QeltText::languageIndex_);
}

std::string QeltText::Escape(std::string_view source) { return Strings::ReplaceAll(source, "\\n", "\n"); }

std::string QeltText::GetText() {
    return Escape(key_.empty() ? Text::GetText() : Localization::LocalizationMgr::GetText(key_, languageIndex_));
}

void QeltText::SetText(std::string text) {
    // A remaining key would hide the new text.
    if (!key_.empty()) SetKey({});
    Text::SetText(std::move(text));
}

void QeltText::SetKey(std::string key) {
    key_ = std::move(key);
    MarkTextDirty();
}

void QeltText::SetLanguageIndex(int index) {
    languageIndex_ = index;
    MarkTextDirty();
}

}  // namespace Qelt::UI
