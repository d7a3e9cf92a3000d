#pragma once

#include "engine/platform/InputEvent.h"
#include "game/save/GameData.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/SavedGame.h"

/// The whole demo game without network and graphics, with a test clock and functions that touch the screen. Paths of
/// objects are as in scripts, such as "UILevel/Root/Battle/Barracks"; the "(Clone)" of a copy can be omitted.
class GameTest : public EngineTest {
public:
    /// Returns null if there is no active object at this path.
    static Ref<SceneObject> Find(std::string_view path);

protected:
    explicit GameTest(int width = 720, int height = 1280);

    /// Starts the game with the stored settings and runs it up to the home screen.
    void Start();
    void Start(const SavedGame& saved);

    /// Runs frames for this much game time. Also waits for panels that are loading.
    void Play(double seconds);
    /// Runs frames until the condition holds. Returns false after `mostSeconds` of game time.
    [[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double mostSeconds = 10);

    static bool Shows(std::string_view path) { return static_cast<bool>(Find(path)); }
    /// True if a tap on the object's centre would reach the object.
    static bool IsWithinReach(std::string_view path);
    /// Returns the text of an active label.
    static std::string TextAt(std::string_view path);
    /// Returns the text of the visible toast, or an empty text.
    static std::string Toast();
    /// Returns the centre of an active object on the screen.
    static Vector2 PointOf(std::string_view path);
    /// Returns the centre of a cell of the board on the screen.
    static Vector2 PointOfCell(int posId);

    /// Waits until the control is visible, does not move and is not covered, then taps it. Throws on a time-out.
    void Tap(std::string_view path);
    void Tap(Vector2 point);
    void Drag(Vector2 from, Vector2 to);
    /// Drags without releasing.
    void Carry(Vector2 from, Vector2 to);
    /// Runs one frame.
    void Touch(PointerInput::Action action, Vector2 point, int finger = 0);

    // Both require the home screen to be open.
    void OpenBattleScreen();
    void OpenBarracks();

    /// A case with a long game time can use longer frames to run faster.
    double frameSeconds = kFrameSeconds;
    Callback<> afterEachFrame;

    Game::Data::GameData& game = Game::Data::GameData::I();
    Game::Data::FormationGameData& board = game.FormationData();
};
