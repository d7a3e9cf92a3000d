/*
 * Creates the shared currency bar on first use and hands it to whichever screen asks for it.
 */
#include "game/screens/bars/TopResourceMgr.h"

#include "core/log/D.h"

namespace Logic {

UI::UITopResource& TopResourceMgr::ShowTopRes(SceneObject& parent, int sortingOrder) {
    if (!topRes_ || !topRes_->topBarObj) CreateTopRes();
    topRes_->InitShowPos(parent, sortingOrder);
    topRes_->Show();
    return *topRes_;
}

void TopResourceMgr::UpdateCoinCount() {
    if (!topRes_) return Qelt::D::Error("not find topRes");
    topRes_->UpdateCoinCount();
}

void TopResourceMgr::CreateTopRes() {
    topRes_ = std::make_unique<UI::UITopResource>();
    // `Init` looks up children of the object that `Load` creates, so this order is required.
    topRes_->Load();
    topRes_->Init();
}

}  // namespace Logic
