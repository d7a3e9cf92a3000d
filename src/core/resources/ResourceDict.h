/*
 * Collects the fixed locations of assets as compile-time constants, with small functions that
 * complete a path from a name. Some constants are folders that end in a slash, ready for a name to
 * be appended; others lack the slash or name a complete file, so check the ending before joining.
 * The views point to string literals and stay valid for the whole run.
 */
#pragma once

#include <array>
#include <string>
#include <string_view>

// The order must match `s_PrixyAssetTypeToStr`, whose folder names can differ from the members:
// `Mask` gives "IconMask" and `IconBkg` gives "IconDi". A new member needs a string at the same
// position.
enum class ProxyAssetType { Icon, Mask, IconBkg, IconFront, Prefab };

/// Asset paths in the bundles. Pass names without file extension.
class ResourceDict {
public:
    static constexpr std::string_view proto_folder = "Assets/Res/Protobuf/";
    // A bare file name without a folder, like the entries of `protos`.
    static constexpr std::string_view proto_msgid = "msgid.def";
    static constexpr std::array<std::string_view, 6> protos = {"ack.proto", "def.proto",    "login.proto",
                                                               "req.proto", "struct.proto", "ntf.proto"};
    static constexpr std::string_view uirootpath = "Assets/Res/ui/prefab/uiroot.prefab";
    static constexpr std::string_view uifolder = "Assets/Res/ui/";
    // Has no slash at the end, unlike `proto_folder`, so a joined name needs one in between.
    static constexpr std::string_view Wn3Res = "Assets/Vt6/Res";
    static constexpr std::string_view UI_ATLAS = "Assets/Vt6/Res/UI/Atlas";
    static constexpr std::string_view Vt6_UI_ATLAS = "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Atlas";
    static constexpr std::string_view UI_ATLAS_DEMO = "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Texture";
    static constexpr std::string_view AtlasPublic = "Assets/Vt6/Res/UI/Atlas/Public/";
    static constexpr std::string_view Wn3InformationCenterPath = "Assets/Vt6/Res/UI/Prefab/InformationCenter/";
    static constexpr std::string_view Map = "Assets/Vt6/Res/Map";
    static constexpr std::string_view EntityLod = "Assets/Vt6/Res/Map/EntityLod";
    static constexpr std::string_view NavMeshData = "Assets/Res/config/nav_mesh_navmesh_layer.asset";
    // `Effect` appends the name directly, so the slash at the end must stay.
    static constexpr std::string_view EffectPath = "Assets/Vt6/Res/Effect/prefab/";
    static constexpr std::string_view TroopAsset = "Assets/Vt6/Res/Map/Troop";
    static constexpr std::string_view MarchLine = "Assets/Vt6/Res/Map/Troop/MarchLine";
    static constexpr std::string_view mailassetspath = "Assets/Vt6/Res/UI/Prefab/Mail/";
    static constexpr std::string_view activityRootPath = "Assets/Vt6/Res/UI/Prefab/Activity/";
    // `TroopMat` builds on this folder, while `TroopFormation` uses `formationRootPath` in the Vt6
    // tree.
    static constexpr std::string_view troopRootPath = "Assets/Res/Map/Troop/";
    static constexpr std::string_view troopWn3RootPath = "Assets/Vt6/Res/Map/Troop/";
    static constexpr std::string_view formationRootPath = "Assets/Vt6/Res/Map/Troop/Formation/";
    static constexpr std::string_view FTEResourcePathRoot = "Assets/Vt6/Res/FTE/Prefab/";
    // Only `FTERootPath` starts here; the other two FTE functions start at `FTEResourcePathRoot`.
    static constexpr std::string_view NewBieFTEResourcePathRoot = "Assets/Vt6/Res/NewBieFTE/Prefab/";
    static constexpr std::string_view ui3DEffectRoot = "Assets/Vt6/Res/Effect/Prefab/UI3DEffectRoot.prefab";
    /// Indexed by `ProxyAssetType`.
    static constexpr std::array<std::string_view, 5> s_PrixyAssetTypeToStr = {"Icon", "IconMask", "IconDi", "IconFront",
                                                                              "Prefab"};

    /// Returns the path of a panel template of the game.
    static std::string UIWndVt6Demo(std::string_view name);
    /// Returns the path of a shared panel template.
    static std::string UIWndVt6(std::string_view name);
    /// Returns the path of a template in "Assets/Res/ui/prefab/".
    static std::string UIWnd(std::string_view name);

    static std::string ActAssetFilter() { return "Assets/Res/Combat/Data/ActFilter.asset"; }
    static std::string TrackAssetList() { return "Assets/Res/Track/track_assets.asset"; }
    static std::string Audio() { return "Assets/Vt6/Res/Audio"; }
    // `GetProxyAssetPath` puts the folder name of the kind straight after this, so the slash at
    // the end must stay.
    static std::string ProxyDirectory() { return "Assets/Vt6/Res/Proxy/"; }
    /// Throws if `kind` is not a member of `ProxyAssetType`.
    static std::string GetProxyAssetPath(ProxyAssetType kind, int displayKey);

    static std::string InformationCenterPath() { return "Assets/Res/ui/prefab/info_center"; }
    /// The returned path has no "/" between `InformationCenterPath()` and `name`.
    static std::string InformationAssets(std::string_view name);
    // Turns "Main" into "Assets/Vt6/Res/UI/Prefab/InformationCenter/Main.prefab".
    static std::string Wn3InformationAssets(std::string_view name);
    static std::string MailAssets(std::string_view name);
    // Adds ".mat", and `TroopFormation` adds ".asset"; the other functions that take a name add
    // ".prefab".
    static std::string TroopMat(std::string_view name);
    static std::string TroopFormation(std::string_view name);
    static std::string Effect(std::string_view name);

    static std::string FTERootPath();
    static std::string FTECityBeenMove();
    static std::string FTEDialoguePath();
};
