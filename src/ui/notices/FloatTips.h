#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "foundation/singletons/Ins.h"
#include "net/events/EventMgr.h"

class SceneObject;

namespace UI {

class UIFloatTips;
class UISingleFloatTips;

/// Shows toasts, short messages that disappear by themselves: `FloatTips::I().FloatMsg("Linked")`. There is no queue. A
/// new toast makes the previous toast fade out early.
class FloatTips final : public Object, public THelper::Ins<FloatTips> {
public:
    enum class TipsType { Normal, Icon, Shadow };

    struct Msg {
        std::string Str;
        /// The low 32 bits select the picture of an `Icon` toast.
        int64_t DisplayKey = 0;
        FloatTips::TipsType TipsType = FloatTips::TipsType::Normal;
    };

    /// Returns the layer that contains the toasts. Creates the layer if there is none.
    static Ref<UIFloatTips> UIInstance();
    static void TestFloatMsg();
    static void TestFloatMsg2();

    /// Removes the layer and all its toasts.
    void Init();
    /// Like `Init`. Also unregisters the handlers that were passed to `RegisterEvent`.
    void DeInit();
    /// Hides the layer until the next toast.
    void Destroy();

    void FloatMsg(std::string str, TipsType tipsType = TipsType::Normal, int64_t displayKey = 0);
    void ShowNext(const Msg& msg);
    void AddMsg(const Msg& msg) { ShowNext(msg); }

    /// Returns null until the layer is loaded.
    Ref<SceneObject> GetTipsParent() const;
    void ClearCurSingleTip(const UISingleFloatTips& tip);

    void RegisterEvent(TEventType type, Callback<EventArgs&> handler) { EventMgr::RegisterEvent(type, handler, this); }
    void RegisterEvents() {}

private:
    Ref<UIFloatTips> layer_;
};

}  // namespace UI
