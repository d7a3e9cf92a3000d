/*
 * Reads a sound straight from its bundle file, without starting the asset system. The entry is
 * found by the path from `SoundPath`, which turns "click" into "Assets/Vt6/Res/Audio/click.ogg".
 */
#include "tests/support/ShippedSound.h"

#include "engine/bundles/BundleFile.h"
#include "engine/storage/Folders.h"

std::string SoundPath(const std::string& name) { return "Assets/Vt6/Res/Audio/" + name + ".ogg"; }

SharedBytes ShippedSound(const std::string& name) {
    const auto bundle = BundleFile::Open(Folders::Data() / "AssetBundles/assets.vt6.res.audio.ab");
    const BundleFile::Entry* entry = bundle->Find(SoundPath(name));
    if (!entry) throw std::runtime_error("there is no sound " + name);
    return SharedBytes::Own(*bundle->Read(*entry));
}
