/*
 * Answers the engine's requests for sprite atlases. A startup hook creates one lasting component,
 * which listens to `SpriteAtlas::Requested` while it is enabled. A request goes from the tag to a
 * path in the bundle table, then to the atlas, which is passed to the callback.
 */
#include "core/resources/atlases/UIAtlasLoader.h"

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "engine/loop/StartupHook.h"
#include "engine/scene/Scenes.h"

namespace Qelt {
namespace {

const StartupHook kStart(StartupHook::Moment::AfterFirstScene, UIAtlasLoader::CheckInstance);

}  // namespace

REGISTER_TYPE(UIAtlasLoader);

void UIAtlasLoader::CheckInstance() {
    static Immortal<Ref<UIAtlasLoader>> instance;
    if (!*instance) *instance = Scenes::CreateLasting("UIAtlasLoader")->AddComponent<UIAtlasLoader>();
}

void UIAtlasLoader::RequestAtlas(const std::string& tag, SpriteAtlas::Answer callback) {
    const std::string path = AB::Bundles::GetAtlasPath(tag).value_or("");
    const auto atlas = ResourceMgr::LoadResource<SpriteAtlas>(path);
    if (!atlas) D::Error("RequestAtlas: Fail to load atlas = {0}, atlasPath = {1}", tag, path);
    callback(atlas);
}

void UIAtlasLoader::WhenEnabled() { SpriteAtlas::Requested().Add(Bind(this, &UIAtlasLoader::RequestAtlas)); }

// This binding is newly made, so its object and method must match those passed to `Add`.
void UIAtlasLoader::WhenDisabled() { SpriteAtlas::Requested().Remove(Bind(this, &UIAtlasLoader::RequestAtlas)); }

}  // namespace Qelt
