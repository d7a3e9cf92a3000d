#pragma once

#include <gmock/gmock.h>

#include "base/Format.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "engine/ui/graphics/Image.h"
#include "foundation/audio/AudioMgr.h"
#include "tests/support/game/GameTest.h"

/// A `GameTest` that fails if an error is logged, with helpers to read the screens.
class ScreenTest : public GameTest {
protected:
    using GameTest::GameTest;

    void TearDown() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

    static Color ColorAt(std::string_view path) { return Find(path)->GetComponent<Graphic>()->GetColor(); }
    static std::string SpriteAt(std::string_view path) {
        return Find(path)->GetComponent<Image>()->GetSprite()->Name();
    }
    static int TimesPlaying(int audioId) { return AudioMgr::Instance()->GetPlayingSourceInsCount(audioId); }
    /// The number of active children whose names contain `namePart`.
    static int CountBelow(std::string_view path, std::string_view namePart = "") {
        return std::ranges::count_if(Find(path)->Children(), [&](const Ref<SceneObject>& child) {
            return child->IsActiveItself() && child->Name().find(namePart) != std::string::npos;
        });
    }

    int Gold() { return game.CurrencyData().ResGold(); }
    int Diamonds() { return game.CurrencyData().ResDiamond(); }
    int HiddenArmies() const {
        return std::ranges::count_if(board.GetFormation(), [](const auto& army) {
            return army->armyId > 0 && !army->gameObject->ActiveInHierarchy();
        });
    }

    /// Waits for a message box and returns its text. Empty if none opens.
    std::string BoxText() {
        return PlayUntil([] { return Shows("UIMsgBox/Root/Content"); }, 1) ? TextAt("UIMsgBox/Root/Content") : "";
    }
    /// Taps the button of the message box and waits until the box is closed.
    void Agree() {
        Tap("UIMsgBox/Root/Button");
        Play(0.3);
    }
};
