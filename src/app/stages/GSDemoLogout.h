#pragma once

#include "app/stages/GSBase.h"

/// Covers the game with the blurred background until the next stage starts.
class GSDemoLogout final : public GSBase<HLNone> {
public:
    Task Prepare() override;
    Task Exit() override;
};
