#pragma once

#include <vector>

#include "engine/object/Asset.h"
#include "engine/scene/Component.h"

/// Assets that a template brings along for its code to use.
class AssetComponent final : public Component {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<Asset>> ResList;
};
