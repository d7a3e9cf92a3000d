/*
 * Keeps one text, plain or localized, and copies it to a stored list of labels. The list is
 * collected again when the object is enabled or its children change, and the labels then get the
 * current text.
 */
#include "ui/widgets/text/UniformText.h"

#include "core/localization/LocalizationMgr.h"
#include "ui/widgets/text/QeltText.h"

namespace UI {

REGISTER_TYPE(UniformText);

void UniformText::Describe(Fields& fields) {
    fields.Field("m_Key", &UniformText::key_);
    fields.Field("m_Text", &UniformText::text_);
    fields.Field("m_LanguageIndex", &UniformText::languageIndex_);
}

std::string UniformText::Escape(std::string_view source) { return Qelt::UI::QeltText::Escape(source); }

std::string UniformText::GetText() const {
    return key_.empty() ? text_ : Escape(Qelt::Localization::LocalizationMgr::GetText(key_, languageIndex_));
}

void UniformText::SetText(std::string text) {
    // `GetText` prefers the key, so it has to go.
    key_.clear();
    text_ = std::move(text);
    UpdateChildrenContent();
}

void UniformText::UpdateChildrenContent() {
    for (const Ref<Text>& label : labels_) {
        // A label may have disappeared since the list was collected.
        if (label) label->SetText(GetText());
    }
}

void UniformText::CollectLabels() {
    labels_ = Owner().GetComponentsBelow<Text>(Among::Active);
    UpdateChildrenContent();
}

}  // namespace UI
