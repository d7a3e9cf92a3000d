/*
 * Measures the frame rate and rebuilds the complete list of lines from the current state in each
 * frame. `EachFrame` updates the rate, and `LateInFrame` collects the lines and passes them to
 * `LineList`. A press on a built-in line only flips a flag or changes a setting; its effect on the
 * list appears at the next rebuild. The additional buttons are shared by all instances and can be
 * added before an instance exists.
 */
#include "developer/flags/DevelopTools.h"

#include "base/Immortal.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "core/quality/GameQuality.h"
#include "core/resources/ResourceMgr.h"
#include "developer/flags/LocalAddress.h"
#include "developer/flags/SceneSun.h"
#include "developer/flags/StatusColors.h"
#include "engine/device/Device.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Settings.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "net/recorder/LogManager.h"

namespace Qelt {

REGISTER_TYPE(DevelopTools);

namespace {

constexpr char kListTemplate[] = "Assets/Framework/Debug/Resources/UI/DevelopTools.prefab";
constexpr char kShowKeysSetting[] = "ShowLCKey";
constexpr double kFpsPeriodSeconds = 1;

constexpr LineStyle kNormalFont;
// Indents the choices by 110 units from the normal lines, whose padding is 500.
constexpr LineStyle kChoiceFont{.leftPadding = 610};

using ButtonItems = std::vector<std::shared_ptr<DTButtonItem>>;
Immortal<ButtonItems> gButtonItems;

/// Adds a button for each value of the enumeration.
template <DescribedEnum Enum>
void AddChoices(std::vector<LineList::Line>& lines, const Callback<Enum>& choose) {
    // The callback and the value are copied into each line, because the lines are used after this
    // function has returned.
    for (const auto& [name, value] : DescribeEnum(Enum{}).Members()) {
        lines.push_back({std::string(name), std::string(name), kChoiceFont,
                         [choose, member = static_cast<Enum>(value)] { choose(member); }});
    }
}

// The line shares ownership of the item, and the callback receives the item itself. A change of
// `Value` in the callback is therefore visible at the next rebuild.
LineList::Line LineOf(const std::shared_ptr<DTButtonItem>& item) {
    const std::string value = item->valueFunc ? item->valueFunc() : item->Value;
    return {item->Description, Format("{0}: {1}", item->Description, value), kNormalFont,
            [item] { item->Callback(*item); }};
}

EnvironmentType StoredEnvironment() {
    // Beta is the default if no environment has been stored.
    return static_cast<EnvironmentType>(
        Settings::GetInt(Entrance::EnvironmentPrefKey, static_cast<int>(EnvironmentType::Beta)));
}

LocalizationType StoredLocalization() { return static_cast<LocalizationType>(Settings::GetInt(kShowKeysSetting)); }

}  // namespace

void DevelopTools::AddButtonItem(std::shared_ptr<DTButtonItem> item) {
    if (item) gButtonItems->push_back(std::move(item));
}

LineStyle DevelopTools::GetFpsStyle(float fps) {
    // 45 is green, 44.9 is yellow, and exactly 25 is already red.
    return {.color = fps >= 45  ? StatusColors::kGreen
                     : fps > 25 ? StatusColors::kYellow
                                : StatusColors::kRed,
            .fontStyle = FontStyle::Bold};
}

std::string DevelopTools::GetIpAddress() { return LocalAddress::LookUp(); }

void DevelopTools::FirstFrame() {
    Application::SetFrameCap(GameQuality::LockMaxFPS);
    // Do not count earlier frames. `ScenePreview` runs them without a frame cap, so the frame rate would be too high.
    m_LastFrameCount = Time::FrameNumber();
    m_LastCalcTime = Time::RealSeconds();
    // The search runs in the background, so the scene does not wait for it. Until it ends, `m_Ip`
    // is empty and the IP line shows only the port.
    StartTask(FindAddress());
    m_EnvType = StoredEnvironment();
    m_LocalizationType = StoredLocalization();

    const Ref<SceneObject> display = ResourceMgr::LoadGameObject(kListTemplate);
    // Without the template, `list_` stays null and `LateInFrame` shows nothing. The frame rate is
    // still measured.
    if (!display) return;
    display->SetParent(Owner());
    list_ = display->GetComponent<LineList>();
}

Task DevelopTools::FindAddress() { m_Ip = co_await LocalAddress::LookUpInBackground(); }

void DevelopTools::EachFrame() {
    const double now = Time::RealSeconds();
    if (now - m_LastCalcTime <= kFpsPeriodSeconds) return;
    // Divides by the time that really passed, because the period ends with the first frame after a
    // full second. 61 frames in 1.02 seconds give 59.8. The check above also keeps the divisor
    // greater than 1.
    m_Fps = static_cast<float>(static_cast<double>(Time::FrameNumber() - m_LastFrameCount) / (now - m_LastCalcTime));
    m_LastFrameCount = Time::FrameNumber();
    m_LastCalcTime = now;
}

void DevelopTools::LateInFrame() {
    if (!list_) return;
    // This line is present even while the list is closed, because pressing it is the way to open
    // the list.
    Lines lines{{"Fps", Format("Fps: {0:F1}", m_Fps), GetFpsStyle(m_Fps), Bind(this, &DevelopTools::ToggleDetail)}};
    if (m_ShowDetail) {
        AddFacts(lines);
        AddQuality(lines);
        AddShadows(lines);
        AddEnvironment(lines);
        AddLocalization(lines);
        // Iterates over a copy, because `valueFunc` may add buttons.
        for (const auto& item : ButtonItems(*gButtonItems)) lines.push_back(LineOf(item));
    }
    list_->Show(std::move(lines));
}

void DevelopTools::AddFacts(Lines& lines) const {
    using Map::MapMgr;
    // These lines have no callback, so `LineList` does not make them pressable.
    const auto label = [&](std::string name, std::string text) {
        lines.push_back({std::move(name), std::move(text), kNormalFont});
    };
    label("Version", Format("Version: {0:F1},Server: {1}", Device::Facts().appVersion, Server));
    label("IP", Format("IP: {0}:{1}", m_Ip, Logger::LogManager::Port()));
    if (Map::Map::currentMap()) {
        // The camera can be null while a map exists. The line then shows the height with an empty
        // field of view.
        const std::string fov = MapMgr::MapCamera() ? ToText(MapMgr::MapCamera()->fieldOfView) : "";
        label("Height", Format("Height: {0} , Fov: {1}", Map::MapCameraMgr::lastCameraHeight(), fov));
    }
    label("Screen", Format("Screen resolution: {0} * {1}", Screen::Width(), Screen::Height()));
    if (MapMgr::IsLoaded()) label("LOD", Format("LOD: {0}", MapMgr::CurrentLod()));
}

void DevelopTools::AddQuality(Lines& lines) {
    // The level is read from `GameQuality` in each frame, so this line needs no stored copy that a
    // press must update.
    lines.push_back({"Quality", Format("Quality: {0}", static_cast<RenderQuality>(GameQuality::Quality())), kNormalFont,
                     Bind(this, &DevelopTools::ToggleQuality)});
    if (!m_SettingQuality) return;
    AddChoices<RenderQuality>(lines, [](RenderQuality level) { GameQuality::SetQuality(static_cast<int>(level)); });
}

void DevelopTools::AddShadows(Lines& lines) {
    lines.push_back({"LightShadows", Format("LightShadows: {0}", m_LightShadows), kNormalFont,
                     Bind(this, &DevelopTools::ToggleShadows)});
    if (m_SettingShadow) AddChoices<LightShadows>(lines, Bind(this, &DevelopTools::ChooseShadows));
}

void DevelopTools::ToggleShadows() {
    m_SettingShadow = !m_SettingShadow;
    // The sun is read only here, so the line shows `None` until the first press. Without a sun,
    // the previous value stays.
    if (const Ref<Light> sun = SceneSun()) m_LightShadows = sun->Shadows();
}

void DevelopTools::ChooseShadows(LightShadows kind) {
    m_LightShadows = kind;
    // Without a sun, only the shown value changes, and no light is affected.
    if (const Ref<Light> sun = SceneSun()) sun->SetShadows(kind);
}

void DevelopTools::AddEnvironment(Lines& lines) {
    lines.push_back({"Env", Format("Env: {0}", m_EnvType), kNormalFont, Bind(this, &DevelopTools::ToggleEnvironment)});
    if (m_SettingEnv) AddChoices<EnvironmentType>(lines, Bind(this, &DevelopTools::ChooseEnvironment));
}

void DevelopTools::ToggleEnvironment() {
    m_SettingEnv = !m_SettingEnv;
    // Reads the setting again, so a value stored elsewhere since the last press is shown.
    m_EnvType = StoredEnvironment();
}

void DevelopTools::ChooseEnvironment(EnvironmentType type) {
    m_EnvType = type;
    Settings::SetInt(Entrance::EnvironmentPrefKey, static_cast<int>(type));
    // Logs the number read back from the settings, not the argument, so the message shows what was
    // stored.
    D::Warning("Setting Environment to {0}", Settings::GetInt(Entrance::EnvironmentPrefKey));
}

void DevelopTools::AddLocalization(Lines& lines) {
    lines.push_back({"Localization", Format("Localization:{0}", m_LocalizationType), kNormalFont,
                     Bind(this, &DevelopTools::ToggleLocalization)});
    if (m_SettingLocalization) AddChoices<LocalizationType>(lines, Bind(this, &DevelopTools::ChooseLocalization));
}

void DevelopTools::ToggleLocalization() {
    m_SettingLocalization = !m_SettingLocalization;
    m_LocalizationType = StoredLocalization();
}

void DevelopTools::ChooseLocalization(LocalizationType type) {
    m_LocalizationType = type;
    // The switch takes effect through this flag, and the setting below keeps the choice for
    // `StoredLocalization`.
    Localization::LocalizationMgr::ShowLCKey = type == LocalizationType::disable;
    Settings::SetInt(kShowKeysSetting, static_cast<int>(type));
}

}  // namespace Qelt
