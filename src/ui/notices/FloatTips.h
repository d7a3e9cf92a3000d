#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "foundation/singletons/Ins.h"
#include "net/events/EventMgr.h"

class SceneObject;

namespace UI {

class UIFloatTips;
class UISingleFloatTips;

/// Toasts: `FloatTips::I().FloatMsg("Linked")`. There is no queue; a new toast sends the one before it away.
class FloatTips final : public Object, public THelper::Ins<FloatTips> {
public:
    enum class TipsType { Normal, Icon, Shadow };

    struct Msg {
        std::string Str;
        /// Its low 32 bits name the picture of an `Icon` toast.
        int64_t DisplayKey = 0;
        FloatTips::TipsType TipsType = FloatTips::TipsType::Normal;
    };

    /// The layer that holds the toasts, made at the first use.
    static Ref<UIFloatTips> UIInstance();
    static void TestFloatMsg();
    static void TestFloatMsg2();

    /// Forgets the layer with all its toasts.
    void Init();
    /// Forgets the layer with all its toasts.
    void DeInit();
    /// Hides the layer until the next toast.
    void Destroy();

    void FloatMsg(std::string str, TipsType tipsType = TipsType::Normal, int64_t displayKey = 0);
    void ShowNext(const Msg& msg);
    void AddMsg(const Msg& msg) { ShowNext(msg); }

    /// Empty until the layer is loaded.
    Ref<SceneObject> GetTipsParent() const;
    void ClearCurSingleTip(const UISingleFloatTips& tip);

    /// Registers the handler until `DeInit`.
    void RegisterEvent(TEventType type, Callback<EventArgs&> handler) { EventMgr::RegisterEvent(type, handler, this); }
    void RegisterEvents() {}

private:
    Ref<UIFloatTips> layer_;
};

}  // namespace UI
