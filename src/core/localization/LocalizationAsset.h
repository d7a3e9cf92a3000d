#pragma once

#include "core/localization/SerializableDictionary.h"
#include "engine/object/Asset.h"

namespace Qelt::Localization {

/// Texts by key, as a stored asset. The game itself uses the language tables instead.
class LocalizationAsset : public Asset {
public:
    using LocalizationDictionary = SerializableDictionary<std::string, std::string>;

    static void Describe(Fields& fields);

    LocalizationDictionary LocalizationDic;
};

}  // namespace Qelt::Localization
