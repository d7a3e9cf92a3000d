#pragma once

#include <functional>
#include <memory>

#include "core/entrance/AppInfo.h"
#include "developer/flags/LineList.h"
#include "engine/graphics/Light.h"

namespace Qelt {

/// An additional button at the end of the list of `DevelopTools`. The button's text is "Description: Value". Its object
/// is named `Description`.
struct DTButtonItem {
    std::string Description;
    std::string Value;
    /// If set, called in every frame while the list is open. The result is shown instead of `Value`.
    std::function<std::string()> valueFunc;
    ::Callback<DTButtonItem&> Callback;
};

/// With `disable`, texts show their localization keys.
DESCRIBED_ENUM(LocalizationType, enable, disable);

/// Shows the frame rate in developers' scenes. A tap on the frame rate opens a list of information, settings and
/// additional buttons:
///
///     DevelopTools::AddButtonItem(std::make_shared<DTButtonItem>(DTButtonItem{
///         .Description = "Grid", .Callback = [](DTButtonItem& item) { item.Value = ToggleGrid() ? "on" : "off"; }}));
class DevelopTools final : public Component {
public:
    /// The server's name, shown in the list and in the graphics overlay.
    static inline std::string Server;

    /// Adds a button permanently. Ignores null.
    static void AddButtonItem(std::shared_ptr<DTButtonItem> item);
    static LineStyle GetFpsStyle(float fps);
    /// Blocks until the host name is resolved.
    static std::string GetIpAddress();

private:
    using Lines = std::vector<LineList::Line>;

    void FirstFrame() override;
    void EachFrame() override;
    void LateInFrame() override;

    Task FindAddress();
    void AddFacts(Lines& lines) const;
    void AddQuality(Lines& lines);
    void AddShadows(Lines& lines);
    void AddEnvironment(Lines& lines);
    void AddLocalization(Lines& lines);

    void ToggleDetail() { m_ShowDetail = !m_ShowDetail; }
    void ToggleQuality() { m_SettingQuality = !m_SettingQuality; }
    void ToggleShadows();
    void ToggleEnvironment();
    void ToggleLocalization();
    void ChooseShadows(LightShadows kind);
    void ChooseEnvironment(EnvironmentType type);
    void ChooseLocalization(LocalizationType type);

    Ref<LineList> list_;

    int64_t m_LastFrameCount = 0;
    double m_LastCalcTime = 0;
    float m_Fps = 0;
    std::string m_Ip;

    // True while the list is open:
    bool m_ShowDetail = false;
    bool m_SettingQuality = false;
    bool m_SettingShadow = false;
    bool m_SettingEnv = false;
    bool m_SettingLocalization = false;

    // The values that the buttons show. Updated when a button is pressed.
    LightShadows m_LightShadows = LightShadows::None;
    EnvironmentType m_EnvType = EnvironmentType::Beta;
    LocalizationType m_LocalizationType = LocalizationType::enable;
};

}  // namespace Qelt
