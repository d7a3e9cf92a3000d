#pragma once

#include "battle/levels/Practice.h"
#include "engine/scene/Component.h"

class Button;
struct Gesture;

/// A battle between armies that the scene defines, with the buttons of Assets/Tools/Battle/Controls.prefab. A tap on
/// the ground adds a soldier, and a drag moves the camera. Events of the battle are logged.
class BattleScene : public Component {
public:
    static void Describe(Fields& fields);

protected:
    void FirstFrame() override;
    void EachFrame() override;

    virtual Practice Armies() const;
    /// Called when both armies are in place, before the fight.
    virtual void WhenArmiesStand() {}

    /// Creates both armies again.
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
    /// The enemies, in the format of a level file.
    std::vector<std::string> enemies_;
    int level_ = 1;
    float difficulty_ = 1;
    bool fullRanks_ = false;
    int spawnedArmy_ = 101001;
    /// True from the start of a fight until its result is logged.
    bool isFighting_ = false;
    /// The losses that were logged last, in steps of 10 %, of the side that has lost the larger share of its soldiers.
    int loggedTenths_ = 0;
};
