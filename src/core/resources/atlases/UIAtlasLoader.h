#pragma once

#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Answers the engine's requests for atlases from the bundles, while it is enabled.
class UIAtlasLoader : public Component {
public:
    /// Makes the one loader unless it exists; the engine calls it after the first scene has loaded.
    static void CheckInstance();

    /// Calls back before it returns, with nothing if the atlas cannot be loaded.
    void RequestAtlas(const std::string& tag, SpriteAtlas::Answer callback);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace Qelt
