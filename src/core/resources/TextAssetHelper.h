#pragma once

#include "engine/content/TextAsset.h"

/// A text asset that stores its content in its own fields instead of those of `TextAsset`.
class ABTextAsset : public TextAsset {
public:
    Bytes ABBytes;
    std::string ABText;
};

/// Returns the content of a `TextAsset` or an `ABTextAsset`.
class TextAssetHelper {
public:
    static const Bytes& GetBytes(const TextAsset& asset) {
        const auto* carrier = dynamic_cast<const ABTextAsset*>(&asset);
        return carrier ? carrier->ABBytes : asset.Data();
    }

    static std::string GetText(const TextAsset& asset) {
        const auto* carrier = dynamic_cast<const ABTextAsset*>(&asset);
        return carrier ? carrier->ABText : asset.Text();
    }
};
