// Plays the levels with the simulated player. Prints a line for each level and a summary.

#include <algorithm>
#include <iostream>
#include <map>

#include "base/Format.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "bench/player/Barracks.h"
#include "bench/player/SimulatedPlayer.h"
#include "engine/storage/Settings.h"
#include "game/save/GameData.h"
#include "game/tutorial/TutorialMgr.h"

namespace {

constexpr const char* kUsage = R"(Usage: muster-player [OPTION VALUE]...
  --seed N            random seed of the card draws and fights
  --to LEVEL          last level (200)
  --from LEVEL        first level; earlier levels count as won without a fight
  --sample N          fights only every Nth level, once, and continues as after a victory
  --buys-until LEVEL, --diamonds-until LEVEL, --merges-until LEVEL
                      last level at which the player buys packs, spends diamonds or merges armies
  --save FOLDER       stores the save record there; the folder must not contain one
)";

using Options = std::map<std::string, std::string>;
using Level = SimulatedPlayer::Level;

// Reads the words as pairs of a name and a value. The defaults also serve as the list of known
// names, so a new option needs an entry here. If a name is repeated, its last value wins.
Options ReadOptions(std::span<char*> words) {
    const std::string never = std::to_string(INT_MAX);
    Options options{{"--seed", "1"},
                    {"--to", "200"},
                    {"--from", "1"},
                    {"--sample", "0"},
                    {"--buys-until", never},
                    {"--merges-until", never},
                    {"--diamonds-until", never},
                    {"--save", ""}};
    for (size_t index = 0; index < words.size(); index += 2) {
        // The second condition catches a name at the end without a value, before the next line
        // would read past the last word.
        if (!options.contains(words[index]) || index + 1 == words.size()) throw std::invalid_argument(kUsage);
        options[words[index]] = words[index + 1];
    }
    return options;
}

// Needs a level with at least one fight. Result, time and soldiers come from the last fight, but
// the pressure comes from the first one, before any waiting for gold could help. The two army
// columns are read when the level is over, so they include what its victory brought.
void Tell(std::ostream& out, const Level& level) {
    const SimulatedPlayer::Fight& last = level.fights.back();
    out << Format("{0}\t{1}\t{2}\t{3}\t{4:F1}\t{5}\t{6}\t{7}\t{8:F3}\t{9}\t{10}", level.number, level.fights.size(),
                  last.won ? "won" : "lost", level.minutesWaited, last.seconds, last.soldiers, last.fallen,
                  last.enemies, level.fights.front().pressure, Barracks::ArmyCount(), Barracks::BestArmyLevel())
        << std::endl;
}

void Summarize(const std::vector<Level>& levels) {
    int atOnce = 0, victories = 0, costly = 0, fights = 0, inTime = 0, waitedBy60 = 0, longestWait = 0;
    float longestFight = 0;
    for (const Level& level : levels) {
        atOnce += level.fights.front().won;
        // Level 59 still counts here, level 60 does not.
        waitedBy60 += level.number < 60 ? level.minutesWaited : 0;
        longestWait = std::max(longestWait, level.minutesWaited);
        for (const SimulatedPlayer::Fight& fight : level.fights) {
            ++fights;
            victories += fight.won;
            // Multiplying avoids a rounded division: 4 fallen of 12 give 12 >= 12 and count as a
            // third, 3 of 10 give 9 < 10 and do not.
            costly += fight.won && 3 * fight.fallen >= fight.soldiers;
            // Lost fights count here as well, and both limits are included.
            inTime += fight.seconds >= 15 && fight.seconds <= 60;
            longestFight = std::max(longestFight, fight.seconds);
        }
    }
    std::cerr << Format("won at the first try: {0} of {1}\n", atOnce, levels.size())
              << Format("victories that cost a third: {0} of {1}\n", costly, victories)
              << Format("fights of 15 to 60 s: {0} of {1}, the longest {2:F0} s\n", inTime, fights, longestFight)
              << Format("waited before level 60: {0} min; at one level at most: {1} min\n", waitedBy60, longestWait);
}

}  // namespace

// Returns 0 after a clean run, 1 if the game logged an error or the settings could not be flushed,
// and 2 if an exception ended the run, as with wrong options.
int main(int count, char** words) try {
    const Options options = ReadOptions({words + 1, words + count});
    // Text that is not a number ends the program with the usage text, through the handler of
    // `main`.
    const auto number = [&](const char* name) {
        const std::optional<int> value = Strings::ParseNumber<int>(options.at(name));
        return value ? *value : throw std::invalid_argument(kUsage);
    };
    // Disables the standard output for the game, whose card draws print to it.
    std::ostream out(std::cout.rdbuf(nullptr));
    bool sawError = false;
    Log::SetFilter(Log::Filter::ErrorsAndExceptions);
    // A logged error does not stop the run. It is shown at once and remembered for the exit code.
    Log::AddListener([&](const LogMessage& message) {
        std::cerr << message.text << '\n';
        sawError = true;
    });
    const std::filesystem::path saveFolder = options.at("--save");
    // Without a folder no settings file is opened.
    if (!saveFolder.empty()) {
        const Status opened = Settings::Open(saveFolder / "settings.json");
        if (!opened) throw std::runtime_error(opened.Error());
    }
    // Comes after the settings are opened, so that it concerns the chosen folder, and before the
    // player exists, whose constructor initializes the record.
    if (!Game::Data::ServerGameData::IsNewMachine()) throw std::invalid_argument(kUsage);

    // The order must be that of the fields of `Habits`: buying, diamonds, merging. All three are
    // integers, so the compiler would not notice an exchange.
    SimulatedPlayer player(number("--seed"),
                           {number("--buys-until"), number("--diamonds-until"), number("--merges-until")});
    const int from = number("--from"), sample = number("--sample");
    std::vector<Level> levels;
    int mostArmies = 0;
    out << "level\ttries\tresult\twaited\tseconds\tsoldiers\tfallen\tenemies\tpressure\tarmies\tbest" << std::endl;
    // If the player gives up, the current level stays behind `level` and the loop ends, even
    // before the last level asked for.
    for (int level = 1; level <= number("--to") && player.CurrentLevel() == level; ++level) {
        // With `--from 5 --sample 10` the levels 5, 15 and 25 are fought and those between are
        // skipped. A sample of 0 fights every level from the first one on, and the check for 0
        // also prevents a division by it.
        if (level < from || (sample > 0 && (level - from) % sample != 0)) {
            player.Skip();
        } else {
            Tell(out, levels.emplace_back(sample > 0 ? player.Sample() : player.Play()));
        }
        // Skipped levels count too, since they also bring armies.
        mostArmies = std::max(mostArmies, Barracks::ArmyCount());
    }
    Summarize(levels);
    std::cerr << Format("reached level {0} with at most {1} armies; {2}\n", player.CurrentLevel(), mostArmies,
                        player.LackedRoom() ? "lacked room" : "never lacked room");

    // Set before the flush, so that the stored record contains this step.
    Game::Data::GameData::I().ServerData().UpdateTutorialStep(static_cast<int>(Game::Tutorial::TutorStep::STEP_NONE));
    return Settings::Flush() && !sawError ? 0 : 1;
} catch (const std::exception& failure) {
    std::cerr << failure.what() << '\n';
    return 2;
}
