#pragma once

#include <memory>

#include "foundation/singletons/Ins.h"
#include "game/screens/bars/UITopResource.h"

namespace Logic {

/// Owns the currency bar, which all screens share.
class TopResourceMgr : public THelper::Ins<TopResourceMgr> {
public:
    /// Moves the bar to `parent`. Creates the bar if it does not exist.
    UI::UITopResource& ShowTopRes(SceneObject& parent, int sortingOrder);
    /// Logs an error if the bar does not exist yet.
    void UpdateCoinCount();

    /// Null before the first `ShowTopRes`.
    Ref<UI::UITopResource> TopRes() const { return topRes_.get(); }

private:
    void CreateTopRes();

    std::unique_ptr<UI::UITopResource> topRes_;
};

}  // namespace Logic
