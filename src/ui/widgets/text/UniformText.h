#pragma once

#include "engine/ui/UiComponent.h"

class Text;

namespace UI {

/// Sets the same text on all active labels on its object and below, for example on the layers of one label. The text
/// may be localized.
class UniformText final : public UiComponent {
public:
    static void Describe(Fields& fields);
    static std::string Escape(std::string_view source);

    std::string GetText() const;
    /// Also clears the localization key.
    void SetText(std::string text);

    const std::string& Key() const { return key_; }
    /// The labels change at the next `UpdateChildrenContent`.
    void SetKey(std::string key) { key_ = std::move(key); }
    int LanguageIndex() const { return languageIndex_; }
    /// Not used: localized texts are always in the current language.
    void SetLanguageIndex(int index) { languageIndex_ = index; }

    void UpdateChildrenContent();

private:
    void WhenEnabled() override { CollectLabels(); }
    void WhenChildrenChanged() override { CollectLabels(); }
    void CollectLabels();

    std::string key_;
    std::string text_;
    int languageIndex_ = -1;
    std::vector<Ref<Text>> labels_;
};

}  // namespace UI
