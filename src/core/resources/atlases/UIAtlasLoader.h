#pragma once

#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// While enabled, loads each atlas that the engine requests.
class UIAtlasLoader : public Component {
public:
    /// Creates the singleton if it does not exist. Called after the first scene has loaded.
    static void CheckInstance();

    /// Calls `callback` before returning. Passes an empty reference if the atlas cannot be loaded.
    void RequestAtlas(const std::string& tag, SpriteAtlas::Answer callback);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace Qelt
