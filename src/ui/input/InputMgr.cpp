/*
 * Keeps handlers by id, together with the touches of the last update, in one global state.
 * `Update` copies the current touches and offers the whole list to the multi-point handlers, one
 * of which can keep it from the later ones. Then a single touch that has just begun goes to the
 * single-point handlers. `touchCount` reads the stored copy, so it is only as recent as the last
 * `Update`.
 */
#include "ui/input/InputMgr.h"

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "base/SetIfNew.h"
#include "core/log/D.h"
#include "engine/loop/Time.h"

namespace Qelt {
namespace {

template <class Handler>
class Registry {
public:
    void Register(std::string_view kind, const std::string& id, Handler handler) {
        D::Assert(!handlers_.Contains(id), "{0} callback 回调 id({1}) 重复，已覆盖.", kind, id);
        handlers_[id] = std::move(handler);
    }

    void Unregister(const std::string& id) { handlers_.Remove(id); }

    /// Calls `offer` for each handler until `offer` returns true.
    void OfferToEach(const auto& offer) {
        // Loops over a copy of the ids, because handlers may change the map during the loop. Each
        // id is looked up again, so a handler that an earlier one has removed is skipped.
        std::vector<std::string> ids;
        for (const auto& [id, handler] : handlers_) ids.push_back(id);
        // Stays false if a handler fails, so the next handler is still asked.
        bool taken = false;
        for (auto id = ids.begin(); !taken && id != ids.end(); ++id) {
            // Copies the handler, because it may unregister itself during the call.
            if (const Handler* handler = handlers_.Find(*id)) Guard([&] { taken = offer(Handler(*handler)); });
        }
    }

private:
    OrderedMap<std::string, Handler> handlers_;
};

struct InputState {
    Registry<InputMgr::MultiPointHandler> multiPoint;
    Registry<InputMgr::SinglePointHandler> singlePoint;
    Registry<InputMgr::MouseWheelHandler> mouseWheel;
    std::vector<Touch> touches;
    // Matches no frame, so the first `Update` after `Init` does its work, even if one already ran
    // in the same frame.
    int64_t updatedFrame = -1;
};

Immortal<InputState> gInput;

}  // namespace

void InputMgr::Init() { *gInput = {}; }

void InputMgr::Update() {
    if (!SetIfNew(gInput->updatedFrame, Time::FrameNumber())) return;
    std::vector<Touch>& touches = gInput->touches;
    touches.assign(Input::Touches().begin(), Input::Touches().end());
    // The handler type takes the list by value, so a handler that changes its list does not affect
    // the others or the check below.
    gInput->multiPoint.OfferToEach([&](const MultiPointHandler& handler) { return handler(touches); });
    // Also reached if a multi-point handler has returned true: that result does not hold back the
    // single-point handlers.
    if (touches.size() != 1 || touches.front().phase != TouchPhase::Began) return;
    gInput->singlePoint.OfferToEach([touch = touches.front()](const SinglePointHandler& handler) {
        handler(touch);
        // The handler's own result is ignored, so no single-point handler can keep the touch from
        // the others.
        return false;
    });
}

int InputMgr::touchCount() { return static_cast<int>(gInput->touches.size()); }

void InputMgr::RegisterMultiPointTouch(const std::string& id, MultiPointHandler handler) {
    gInput->multiPoint.Register("MultiPointTouch", id, std::move(handler));
}

void InputMgr::UnRegisterMultiPointTouch(const std::string& id) { gInput->multiPoint.Unregister(id); }

void InputMgr::RegisterSinglePointTouch(const std::string& id, SinglePointHandler handler) {
    gInput->singlePoint.Register("SinglePointTouch", id, std::move(handler));
}

void InputMgr::UnRegisterSinglePointTouch(const std::string& id) { gInput->singlePoint.Unregister(id); }

void InputMgr::ResisterMouseWheel(const std::string& id, MouseWheelHandler handler) {
    gInput->mouseWheel.Register("MouseWheel", id, std::move(handler));
}

void InputMgr::UnResisterMouseWheel(const std::string& id) { gInput->mouseWheel.Unregister(id); }

}  // namespace Qelt
