// Fights one battle without graphics and prints the result in one line.

#include <iostream>
#include <map>

#include "base/Log.h"
#include "base/Strings.h"
#include "engine/storage/Files.h"
#include "tests/support/battle/BattleRunner.h"

namespace {

constexpr const char* kUsage = R"(Usage: scripts/battle [--level N] [--board "CELL:ARMY,..."] [--seed N] [--file FILE]
Fights that board, whose cells run from 0 to 48, against level N, and prints the winner, the game seconds, the survivors
and the fingerprint of the end. FILE is a level file that replaces the level's own.
Without options: a new player's board, level 1, seed 1.
)";

using Options = std::map<std::string, std::string>;

// Reads pairs of a name and a value. The defaults also serve as the list of known names, so a new
// option needs an entry here. When an option is repeated, its last value counts.
Result<Options> ReadOptions(std::span<char*> words) {
    Options options{{"--level", "1"}, {"--board", "2:102001,3:102001,4:102001"}, {"--seed", "1"}, {"--file", ""}};
    for (size_t index = 0; index < words.size(); index += 2) {
        const std::string name = words[index];
        if (!options.contains(name)) return Failure{"Unknown option " + name};
        // With "--level 3 --seed" there are three words. At index 2 the value would be word 3,
        // which does not exist.
        if (index + 1 == words.size()) return Failure{name + " needs a value"};
        options[name] = words[index + 1];
    }
    return options;
}

template <class Number>
Result<Number> NumberOf(const Options& options, const std::string& name) {
    // Every option has a default, so at() finds each name that the program asks for.
    const std::optional<Number> number = Strings::ParseNumber<Number>(options.at(name));
    return number ? Result<Number>(*number) : Failure{name + " needs a number"};
}

}  // namespace

// The try block spans the whole function, so a failure while reading options or fighting ends with
// its message, the usage and status 2.
int main(int count, char** words) try {
    const Options options = *ReadOptions({words + 1, words + count});
    Practice armies{.board = *ParseBoard(options.at("--board")), .level = *NumberOf<int>(options, "--level")};
    if (!options.at("--file").empty()) armies.levelText = *Files::ReadText(options.at("--file"));
    const uint32_t seed = *NumberOf<uint32_t>(options, "--seed");

    bool sawError = false;
    Log::SetFilter(Log::Filter::ErrorsAndExceptions);
    // Errors go to the error stream, which keeps the output to the single result line, and they
    // are remembered for the exit status.
    Log::AddListener([&](const LogMessage& message) {
        std::cerr << message.text << '\n';
        sawError = true;
    });
    const BattleOutcome outcome = BattleRunner().Fight(std::move(armies), seed);
    std::cout << outcome.ToString() << '\n';
    // The condition is the whole "or": a logged error gives status 1 even if one side has won, and
    // so does a battle without a winner.
    return sawError || outcome.winner == SpriteCampEnum::CAMP_NONE ? 1 : 0;
} catch (const std::exception& failure) {
    std::cerr << failure.what() << '\n' << kUsage;
    return 2;
}
