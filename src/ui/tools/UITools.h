#pragma once

#include <array>
#include <span>
#include <string>

#include "engine/maths/Color.h"
#include "ui/input/UIEvent.h"

class UiRect;

namespace Cfg::G {
struct CArmyCfg;
}

namespace UI {
struct UIData;
struct UIMsgBoxsData;
}  // namespace UI

class UITools {
public:
    /// The animations that a panel can play. Each value is an index into `animName` and `animTine`.
    enum Motion { Popup, Close, Landing };
    static inline const std::array<std::string, 3> animName = {"panel_popup", "panel_close", "panel_landing"};
    /// The durations in seconds.
    static constexpr std::array<float, 3> animTine = {0.45f, 0.2f, 0.6f};

    struct GameColor {
        static constexpr float dividend = 1.0f / 255;
        static constexpr Color Red = Color::Red();
        static constexpr Color Yellow = Color32{225, 225, 45}.ToColor();
        static constexpr Color Grey = Color32{150, 150, 150}.ToColor();
        static constexpr Color Normal = Color::White();
    };

    struct ScenePoint {
        Vector2 point;
        /// Like `point`, but for the place that is 100 pixels higher on the screen.
        Vector2 screenPos;
    };
    /// Converts a world position, as the main camera sees it, to a position in `rect`. If the conversion fails, `point`
    /// is zero, and `screenPos` is the unconverted screen position.
    static ScenePoint WordToScenePoint(const UiRect& rect, Vector3 worldPosition);

    static bool IsOrangeCard(const Cfg::G::CArmyCfg& army);
    static Color GetQualityColor(int quality);
    /// Returns an empty name for level 1, which has no badge.
    static std::string GetLevelIconName(int level);

    /// Logs a warning if `target` has no `EventTriggerListener`.
    static void AddListener(Qelt::EventTriggerType type, Ref<SceneObject> target, Qelt::UIEvent::Listener handler);
    /// Removes all handlers of the type. Does nothing if `target` has no listener.
    static void RemoveListenr(Qelt::EventTriggerType type, Ref<SceneObject> target);

    /// Returns a random index, weighted by `weights`, or -1 if the sum of the weights is not positive. Uses the game's
    /// seeded generator.
    static int RandomByWeight(std::span<const int> weights);

    // The functions from `PopTips` to `ShowMsgBox` open small panels. Each does nothing while its panel is open.

    /// Shows the text of a `UIPopTipsData` for one second.
    static void PopTips(std::shared_ptr<UI::UIData> data);
    static void PopText(std::string text);
    /// Shows that a feature is not available yet.
    static void UnopenTips();
    static void ShowGoodsTips(std::string topTitle, std::string goodsBtnTitle, std::string goodsPath);
    /// `clickBack` is called at a click on the close button. Of `paramData`, only `isCountingDown` is used.
    static void ShowMsgBox(std::string content, std::string topTitle, std::string clickTitle,
                           Callback<> clickBtnCallBack = nullptr, Callback<> clickBack = nullptr,
                           const UI::UIMsgBoxsData* paramData = nullptr);

    static void JumpToShop(bool isScrollToBottom);
    /// Enlarges the shop's page and moves the offers of gold into view.
    static void ShopJumpCoin();
    /// Enlarges the shop's page and moves the free diamonds into view.
    static void ShopJumpStone();
};
