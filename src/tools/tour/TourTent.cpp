/*
 * Connects buttons to a pop-up, a question, a box with a countdown and toasts. The toast handlers
 * hold a reference to the panel, because its counter picks the style; the other handlers need no
 * instance.
 */
#include "tools/tour/TourTent.h"

#include "base/Log.h"
#include "net/link/GameClock.h"
#include "ui/notices/FloatTips.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/UIPopWinBase.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace Tour {
namespace {

using TipsType = UI::FloatTips::TipsType;

constexpr std::array kToastStyles = {TipsType::Normal, TipsType::Icon, TipsType::Shadow};
constexpr int kGoldIcon = 1;

class TourPopUp final : public UI::UIPopWinBase {
    std::string assetPath() const override { return "Tour/TourPopUp"; }
};

// The cast needs a `const char*` exactly. An answer stored as `std::string` would throw
// `std::bad_any_cast`.
void LogAnswer(const std::any& answer) { Log::Info(Format("Tour: answered {0}", std::any_cast<const char*>(answer))); }

}  // namespace

void TourTent::OnLoad() {
    TourPanel::OnLoad();
    AddButton("PopUp", [] { UI::WndMgr::Show<TourPopUp>(); });
    AddButton("Ask", Ask);
    AddButton("CoolDown", OfferTooSoon);
    AddButton("Toast", [tent = Ref(this)] { tent->RaiseToast("toast_text"); });
    AddButton("LongToast", [tent = Ref(this)] { tent->RaiseToast("long_text"); });
}

void TourTent::Ask() {
    const auto choice = [](const char* name) { return UI::MsgBoxBtnParam{TextOf(name), LogAnswer, name}; };
    UI::UIMsgBox::Push(UI::EMsgBoxType::two, TextOf("ask_title"), TextOf("ask_text"), choice("stay"), choice("leave"));
}

void TourTent::OfferTooSoon() {
    constexpr int64_t kCooldownMilliseconds = 60'000;
    // `taken` is set once, when the hook is installed, so 15 seconds later the hook returns 60'000
    // - 15'000 = 45'000. Each press installs a new hook and restarts the countdown.
    UI::GameHooks::Get().advert.cooldownLeftMilliseconds = [taken = GameClock::Now()] {
        return kCooldownMilliseconds - GameClock::Since(taken);
    };
    UI::UIMsgBoxsData options;
    options.isCountingDown = true;
    UITools::ShowMsgBox(TextOf("wait_text"), TextOf("wait_title"), TextOf("wait_button"), nullptr, nullptr, &options);
}

void TourTent::RaiseToast(std::string_view textName) {
    // Both toast buttons share the counter: the fourth toast has 3 % 3 = 0 and is `Normal` again.
    UI::FloatTips::I().FloatMsg(TextOf(textName), kToastStyles[toastCount_++ % kToastStyles.size()], kGoldIcon);
}

}  // namespace Tour
