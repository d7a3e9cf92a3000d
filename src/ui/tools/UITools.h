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

/// Small things that many panels share.
class UITools {
public:
    /// A panel's motions, by which `animName` and `animTine` are listed.
    enum Motion { Popup, Close, Landing };
    /// The states of a panel's animator, by `Motion`.
    static inline const std::array<std::string, 3> animName = {"panel_popup", "panel_close", "panel_landing"};
    /// The lengths of a panel's motions in seconds, by `Motion`.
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
        /// The place 100 screen pixels higher.
        Vector2 screenPos;
    };
    /// Where a point that the main camera sees lies in `rect`. Where the UI camera's ray misses the plane of the rect,
    /// `point` is zero and `screenPos` the plain screen point.
    static ScenePoint WordToScenePoint(const UiRect& rect, Vector3 worldPosition);

    static bool IsOrangeCard(const Cfg::G::CArmyCfg& army);
    static Color GetQualityColor(int quality);
    /// Empty for level 1, which has no badge.
    static std::string GetLevelIconName(int level);

    /// An object without an `EventTriggerListener` is warned of.
    static void AddListener(Qelt::EventTriggerType type, Ref<SceneObject> target, Qelt::UIEvent::Listener handler);
    /// Removes all handlers of the type, without a word where there is no listener.
    static void RemoveListenr(Qelt::EventTriggerType type, Ref<SceneObject> target);

    /// An index drawn with the game's seeded generator; -1 when the weights do not add up to more than 0.
    static int RandomByWeight(std::span<const int> weights);

    // Shortcuts to the small panels. A call is dropped while its panel is open.
    /// Shows the text of a `UIPopTipsData` for a second.
    static void PopTips(std::shared_ptr<UI::UIData> data);
    static void PopText(std::string text);
    /// Says that a feature is not open yet.
    static void UnopenTips();
    static void ShowGoodsTips(std::string topTitle, std::string goodsBtnTitle, std::string goodsPath);
    /// `clickBack` answers the close button. Of `paramData` only `isCountingDown` is read.
    static void ShowMsgBox(std::string content, std::string topTitle, std::string clickTitle,
                           Callback<> clickBtnCallBack = nullptr, Callback<> clickBack = nullptr,
                           const UI::UIMsgBoxsData* paramData = nullptr);

    static void JumpToShop(bool isScrollToBottom);
    /// Moves the shop's view to one of its sections.
    static void ShopJumpCoin();
    /// Moves the shop's view to one of its sections.
    static void ShopJumpStone();
};
