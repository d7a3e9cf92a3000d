/*
 * Builds a fixed list of servers from a table of names, whose order decides the ids, and derives
 * the load of each server from its id alone.
 */
#include "tests/support/game_server/FortyServers.h"

namespace {

constexpr const char* kServerNames[] = {
    "Banana Bay",   "Coconut Cove", "Vine Valley", "Nut Hill",    "Peel Street", "Old Slipper", "Figwood",
    "Mango Moor",   "Snore Shore",  "Fig Fort",    "Hammock",     "Tail End",    "Lost Sock",   "Papaya Pass",
    "Treetop",      "Melon Marsh",  "Pot Lid",     "Lychee Lake", "Flea Market", "Guava Gorge", "Nap Rock",
    "Date Dunes",   "Big Splash",   "Kiwi Keep",   "Rope Bridge", "Empty Crate", "Lime Light",  "Plum Point",
    "Thumb Town",   "Berry Burrow", "Swing Low",   "Cocoa Coast", "Loud Cave",   "Peach Beach", "Mud Bath",
    "Cherry Cliff", "Long Branch",  "Quince Quay", "Dozing Den",  "Last Banana",
};

// The order of the checks decides shared multiples: 39 is also a multiple of 3 but gives
// PlayerNumsErr, and 15 gives PlayerNumsFull.
cspb::PlayerNumsState LoadOfServer(int32_t id) {
    if (id % 13 == 0) return cspb::PlayerNumsErr;
    if (id % 5 == 0) return cspb::PlayerNumsFull;
    return id % 3 == 0 ? cspb::PlayerNumsCrowd : cspb::PlayerNumsNormal;
}

}  // namespace

std::vector<cspb::Server> FortyServers() {
    std::vector<cspb::Server> servers;
    for (const char* name : kServerNames) {
        // The size before the insertion makes the ids start at 1.
        const int32_t id = static_cast<int32_t>(servers.size()) + 1;
        servers.push_back({.serverID = id, .name = name, .playerNums = LoadOfServer(id)});
    }
    return servers;
}
