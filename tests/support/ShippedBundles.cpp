/*
 * Points the asset system at the data folder and completes its start without a frame loop. On
 * request it then opens the bundles that the table lists after this start.
 */
#include "tests/support/ShippedBundles.h"

#include "core/resources/assets/Assets.h"
#include "core/resources/atlases/UIAtlasLoader.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/storage/Folders.h"
#include "engine/web/Url.h"

void LoadShippedBundles() {
    AB::Assets::SetAssetPath(Url::OfFile(Folders::Data()));
    // No frames run here that could complete an operation, so each one on which the task waits is
    // finished on the spot.
    for (Task task = AB::Assets::Initialize(); task.Step();) task.CurrentWait().operation->Finish();
    Qelt::UIAtlasLoader::CheckInstance();
}

void OpenShippedBundles() {
    LoadShippedBundles();
    for (const auto& [name, data] : AB::Bundles::Table()) {
        // This bundle contains only copies of built-in assets.
        if (name != AB::Helper::LogoLoadingPrefabName()) AB::Bundles::Load(name);
    }
}
