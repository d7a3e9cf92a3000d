/*
 * Builds asset paths by joining a folder, a name and a file extension; nothing here checks that
 * the asset exists.
 */
#include "core/resources/ResourceDict.h"

#include "base/Format.h"

namespace {

// Inserts no separator, so a slash has to come from the arguments: "Assets/Res/ui/prefab/" and
// "Shop" give "Assets/Res/ui/prefab/Shop.prefab".
std::string Path(std::string_view folder, std::string_view name, std::string_view ending = ".prefab") {
    return std::string(folder).append(name).append(ending);
}

}  // namespace

std::string ResourceDict::UIWndVt6Demo(std::string_view name) {
    return Path("Assets/Vt6/Vt6Demo/ResourceRoot/UI/Prefab/", name);
}
std::string ResourceDict::UIWndVt6(std::string_view name) { return Path("Assets/Vt6/Res/UI/Prefab/", name); }
std::string ResourceDict::UIWnd(std::string_view name) { return Path("Assets/Res/ui/prefab/", name); }

std::string ResourceDict::GetProxyAssetPath(ProxyAssetType kind, int displayKey) {
    // For `IconBkg` and 12 the result is "Assets/Vt6/Res/Proxy/IconDi/12.prefab". The range check
    // of `at` is what makes an unknown kind throw.
    return Format("{0}{1}/{2}.prefab", ProxyDirectory(), s_PrixyAssetTypeToStr.at(static_cast<size_t>(kind)),
                  displayKey);
}

std::string ResourceDict::InformationAssets(std::string_view name) { return Path(InformationCenterPath(), name); }
std::string ResourceDict::Wn3InformationAssets(std::string_view name) { return Path(Wn3InformationCenterPath, name); }
std::string ResourceDict::MailAssets(std::string_view name) { return Path(mailassetspath, name); }
std::string ResourceDict::TroopMat(std::string_view name) { return Path(troopRootPath, name, ".mat"); }
std::string ResourceDict::TroopFormation(std::string_view name) { return Path(formationRootPath, name, ".asset"); }
std::string ResourceDict::Effect(std::string_view name) { return Path(EffectPath, name); }

std::string ResourceDict::FTERootPath() { return Path(NewBieFTEResourcePathRoot, "FTERoot"); }
// The name can include a subfolder, because Path appends it as it stands.
std::string ResourceDict::FTECityBeenMove() { return Path(FTEResourcePathRoot, "CityBeenMove/CityBeenMove"); }
std::string ResourceDict::FTEDialoguePath() { return Path(FTEResourcePathRoot, "FTE_Dialogue"); }
