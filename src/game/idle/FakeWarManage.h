#pragma once

#include <memory>

#include "foundation/singletons/Ins.h"
#include "game/idle/FakeWarReward.h"

namespace Game::Sprite::FakeWar {

/// The endless skirmish behind the home screen. It is only looked at: the idle gold comes from time alone.
class FakeWarManage : public THelper::Ins<FakeWarManage> {
public:
    /// Makes what is not there yet and sets all soldiers going.
    void InitFakeWar();

    /// Null until `InitFakeWar`.
    std::unique_ptr<Level::FakeWarReward> fakeWarReward;
    /// While set, the idle battle is heard in place of the real one. Nothing sets it.
    bool isStartFake = false;
};

}  // namespace Game::Sprite::FakeWar
