#pragma once

#include "engine/ui/UiComponent.h"

class Text;

namespace UI {

/// Gives one text, fixed or localized, to all active labels at and below its object: the layers of one label.
class UniformText final : public UiComponent {
public:
    static void Describe(Fields& fields);
    static std::string Escape(std::string_view source);

    std::string GetText() const;
    /// Drops the key.
    void SetText(std::string text);

    const std::string& Key() const { return key_; }
    /// The labels learn of the key at the next enabling or change of children.
    void SetKey(std::string key) { key_ = std::move(key); }
    int LanguageIndex() const { return languageIndex_; }
    /// The labels learn of the language at the next enabling or change of children.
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
