#pragma once

#include "battle/levels/Practice.h"
#include "engine/scene/Component.h"

class Button;
struct Gesture;

/// A battle between armies of the scene's own, with the buttons of Assets/Tools/Battle/Controls.prefab. A tap on the
/// ground spawns a soldier and a drag moves the camera. The log tells what happens.
class BattleScene : public Component {
public:
    static void Describe(Fields& fields);

protected:
    void FirstFrame() override;
    void EachFrame() override;

    virtual Practice Armies() const;
    /// Called when both armies stand, and nobody is hurt.
    virtual void WhenArmiesStand() {}

    /// Builds both armies of `Armies` anew.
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
    void TellLosses();

    /// Army ids, by row from the front.
    std::vector<std::vector<int>> board_;
    /// The lines of a level file.
    std::vector<std::string> enemies_;
    int level_ = 1;
    float difficulty_ = 1;
    bool fullRanks_ = false;
    int spawnedArmy_ = 101001;
    /// True while the scene has started a fight, and not yet told of its end.
    bool isFighting_ = false;
    /// How many tenths of the losses were told, for the side that has lost more.
    int tenthsTold_ = 0;
};
