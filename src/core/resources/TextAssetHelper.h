#pragma once

#include "engine/content/TextAsset.h"

/// A text asset that carries its content in fields of its own.
class ABTextAsset : public TextAsset {
public:
    Bytes ABBytes;
    std::string ABText;
};

/// The content of a text asset, wherever it carries it.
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
