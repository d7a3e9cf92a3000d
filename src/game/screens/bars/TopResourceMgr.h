#pragma once

#include <memory>

#include "foundation/singletons/Ins.h"
#include "game/screens/bars/UITopResource.h"

namespace Logic {

/// Holds the one currency bar, which wanders from screen to screen.
class TopResourceMgr : public THelper::Ins<TopResourceMgr> {
public:
    /// Makes the bar at the first call.
    UI::UITopResource& ShowTopRes(SceneObject& parent, int sortingOrder);
    /// Before there is a bar this logs an error.
    void UpdateCoinCount();

    /// Empty until it is first shown.
    Ref<UI::UITopResource> TopRes() const { return topRes_.get(); }

private:
    void CreateTopRes();

    std::unique_ptr<UI::UITopResource> topRes_;
};

}  // namespace Logic
