// Loads the bytes from a bundle as a picture, an atlas, a mesh, a sound, a template and each kind of settings.

#include "engine/bundles/BundleWriter.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/graphics/assets/Sprite.h"
#include "engine/loop/Application.h"

namespace {

constexpr const char* kPaths[] = {"Assets/a.png",   "Assets/a.spriteatlas", "Assets/a.ogg",    "Assets/a.prefab",
                                  "Assets/a.asset", "Assets/a.clip",        "Assets/a.states", "Assets/a.mat",
                                  "Assets/a.font",  "Assets/a.txt",         "Assets/a.mesh"};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    BundleWriter writer;
    for (const char* path : kPaths) writer.Add(path, {data, size});
    const auto bundle = MountedBundle::Mount(*BundleFile::FromBytes(SharedBytes::Own(writer.Finish())));
    for (const char* path : kPaths) bundle->Load(path, nullptr);
    bundle->Load<Sprite>("Assets/a.png");
    bundle->Close(Content::LoadedAssets::Destroy);
    Application::RunFrame();
    return 0;
}
