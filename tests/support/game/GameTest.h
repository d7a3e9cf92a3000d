#pragma once

#include "engine/platform/InputEvent.h"
#include "game/save/GameData.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/SavedGame.h"

/// The whole game as the demo boots it, without a network, on the test clock, and a finger to play it with. Nothing is
/// drawn. Objects are named by paths as in a script: "UILevel/Root/Battle/Barracks"; a copy's "(Clone)" may be left
/// out.
class GameTest : public EngineTest {
public:
    /// Empty unless the object is active.
    static Ref<SceneObject> Find(std::string_view path);

protected:
    explicit GameTest(int width = 720, int height = 1280);

    /// Boots from whatever the settings hold, up to the home screen.
    void Start();
    void Start(const SavedGame& saved);

    /// Lets game time pass, and waits for whatever is loading meanwhile.
    void Play(double seconds);
    /// Lets game time pass until the condition holds; false after so many game seconds.
    [[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double mostSeconds = 10);

    static bool Shows(std::string_view path) { return static_cast<bool>(Find(path)); }
    /// Whether a tap on the object's middle would reach it.
    static bool IsWithinReach(std::string_view path);
    /// The text of an active label.
    static std::string TextAt(std::string_view path);
    /// Empty while no toast shows.
    static std::string Toast();
    /// Where the middle of an active object is on the screen.
    static Vector2 PointOf(std::string_view path);
    /// Where the middle of a cell of the board is on the screen.
    static Vector2 PointOfCell(int posId);

    /// Waits until the control is there, at rest and not covered, as a player would.
    void Tap(std::string_view path);
    void Tap(Vector2 point);
    void Drag(Vector2 from, Vector2 to);
    /// A drag that is not released yet.
    void Carry(Vector2 from, Vector2 to);
    /// Takes one frame.
    void Touch(PointerInput::Action action, Vector2 point, int finger = 0);

    // From the home screen.
    void OpenBattleScreen();
    void OpenBarracks();

    /// Longer frames make a long case cheaper.
    double frameSeconds = kFrameSeconds;
    Callback<> afterEachFrame;

    Game::Data::GameData& game = Game::Data::GameData::I();
    Game::Data::FormationGameData& board = game.FormationData();
};
