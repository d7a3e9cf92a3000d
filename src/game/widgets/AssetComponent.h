#pragma once

#include <vector>

#include "engine/object/Asset.h"
#include "engine/scene/Component.h"

/// A list of assets in a template, for use by code.
class AssetComponent final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<Asset>> ResList;
};
