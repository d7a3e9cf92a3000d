#pragma once

#include "battle/levels/Practice.h"
#include "engine/scene/Component.h"

class Button;
struct Gesture;

/// A battle between armies that the scene defines, with the buttons of Assets/Tools/Battle/Controls.prefab. During the
/// fight, a tap on the ground adds a soldier. A drag moves the camera. Events of the battle are logged.
class BattleScene : public Component {
public:
    static void Describe(Fields& fields);

protected:
    void FirstFrame() override;
    void EachFrame() override;

    virtual Practice Armies() const;
    /// Called when both armies are in place, before the fight.
    virtual void WhenArmiesStand() {}

    /// Removes the present armies, if any, and creates both armies.
    void Deploy();
    void Start();
    void SetLabel(std::string_view path, const std::string& text) const;
    Button& ButtonAt(std::string_view name) const;

private:
    void TogglePause();
    void SetPaused(bool paused);
    void Again();
    void AwaitStart();
    void Spawn(const Gesture& tap);
    void ShowCounts();
    void LogLosses();

    /// Army ids by row, front row first.
    std::vector<std::vector<int>> board_;
    /// The enemies, as the lines of a level file.
    std::vector<std::string> enemies_;
    int level_ = 1;
    float difficulty_ = 1;
    bool fullRanks_ = false;
    int spawnedArmy_ = 101001;
    /// True from `Start` until the result is logged or the armies are set up again.
    bool isFighting_ = false;
    /// The last logged loss. For example, 3 means that a side has lost 30% of its soldiers.
    int loggedTenths_ = 0;
};
