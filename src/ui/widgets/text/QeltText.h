#pragma once

#include "engine/ui/graphics/Text.h"

namespace Qelt::UI {

/// A label with an optional localization key. If the key is set, the label shows the localized text.
class QeltText : public Text {
public:
    static void Describe(Fields& fields);

    /// Replaces "\n", written as two characters in data files, by a line feed.
    static std::string Escape(std::string_view source);

    std::string GetText() override;
    /// Also clears the localization key.
    void SetText(std::string text) override;

    const std::string& Key() const { return key_; }
    void SetKey(std::string key);
    /// Not used: localized texts are always in the current language.
    int LanguageIndex() const { return languageIndex_; }
    void SetLanguageIndex(int index);

private:
    std::string key_;
    int languageIndex_ = -1;
};

}  // namespace Qelt::UI
