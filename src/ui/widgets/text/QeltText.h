#pragma once

#include "engine/ui/graphics/Text.h"

namespace Qelt::UI {

/// A label that shows the localized text of its key, as long as it has one, in place of its own.
class QeltText : public Text {
public:
    static void Describe(Fields& fields);

    /// Turns the backslash and n that data files have for a line break into a line feed.
    static std::string Escape(std::string_view source);

    std::string GetText() override;
    /// Drops the key.
    void SetText(std::string text) override;

    const std::string& Key() const { return key_; }
    void SetKey(std::string key);
    /// -1 for the current language.
    int LanguageIndex() const { return languageIndex_; }
    void SetLanguageIndex(int index);

private:
    std::string key_;
    int languageIndex_ = -1;
};

}  // namespace Qelt::UI
