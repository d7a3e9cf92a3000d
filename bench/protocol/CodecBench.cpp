// Encodes and decodes a small, a medium and a large message, and copies the same bytes for comparison.

#include <benchmark/benchmark.h>

#include "protocol/codec/IMessage.h"
#include "protocol/messages/HeartBeat.h"
#include "protocol/messages/Login.h"
#include "protocol/messages/MapEntities.h"

namespace ProtoBuf {
namespace {

IMessage HeartBeat() { return IMessage(cspb::HeartBeatReq{.clientTS = 1'700'000'000'000}); }

IMessage Login() {
    const std::string id(36, 'd');
    const cspb::ClientInfo device{.payType = "store",
                                  .openUDID = id,
                                  .platform = "PHONE",
                                  .bundleID = "org.example.muster",
                                  .version = "1.0.0",
                                  .osVersion = "Phone system 14, level 34",
                                  .deviceName = "Ordinary phone, third model",
                                  .localCountry = "en",
                                  .localLanguage = "en",
                                  .IP = "192.0.2.1",
                                  .deviceID = id,
                                  .networkType = "wireless",
                                  .thirdPartDeviceID = id};
    // The values without names follow the order of the fields in `CharacterLoginReq`. The lengths
    // of the texts decide the size of the message, so changing one changes the results.
    return IMessage(cspb::CharacterLoginReq{std::string(128, 't'), "Commander", 123'456'789, 12, device, 987'654'321});
}

// Varies the numbers, the name and the place with the index, so that the entities differ. Index 3
// gives the ID 5,000,000,003, which does not fit into 32 bits, and a march from (3, 1197) to (43,
// 700).
cspb::EntityInfo MarchingTroop(int32_t index) {
    const cspb::Coord here{index, 1200 - index};
    const cspb::Coord there{index + 40, 700};
    cspb::EntityInfo entity{.ID = 5'000'000'000 + index, .type = cspb::MapUnitPlayerTroop};
    entity.owner =
        cspb::OwnerInfo{900'000 + index, cspb::OwnerTypePlayerOwner, "Player " + std::to_string(index), "ABC", 2};
    entity.position = cspb::PositionInfo{
        here, cspb::MoveInfo{here, 1'700'000'000'000, 90'000, {{there, 1.5f}, {here, 1.5f}}, cspb::MarchActAttack}};
    // Both nested parts are absent at first, so each must be created before the radius can be set.
    entity.property.Emplace().troop.Emplace().radiusInfos = {{cspb::RadiusTypeBlock, 3}};
    return entity;
}

// The large message: 310 troops in one list, moved into the message instead of copied.
IMessage MapView() {
    cspb::EntitiesNtf view{.timestamp = 1'700'000'000'000};
    for (int32_t index = 0; index < 310; ++index) view.entities.push_back(MarchingTroop(index));
    return IMessage(std::move(view));
}

// Times `work` and takes only the size from `bytes`, for the throughput and the label. The result
// of each call is a temporary, so its destruction is timed as well. `DoNotOptimize` keeps the
// compiler from dropping a result that nobody uses.
void Measure(benchmark::State& state, const Bytes& bytes, auto&& work) {
    for (auto _ : state) benchmark::DoNotOptimize(work());
    state.SetBytesProcessed(state.iterations() * std::ssize(bytes));
    state.SetLabel(std::to_string(bytes.size()) + " bytes");
}

// The baseline for the other two: what it costs merely to produce a second buffer with the same
// content.
void MessageCopy(benchmark::State& state, const IMessage& message) {
    const Bytes bytes = message.ToBytes();
    Measure(state, bytes, [&] { return Bytes(bytes); });
}

void MessageEncode(benchmark::State& state, const IMessage& message) {
    // The first encoding happens once, before the loop, and only supplies the size. The temporary
    // lives until `Measure` returns.
    Measure(state, message.ToBytes(), [&] { return message.ToBytes(); });
}

/// Decodes into a new message and destroys it, as for each received message.
void MessageDecode(benchmark::State& state, const IMessage& message) {
    // Encoded once outside the timed part, so that the loop pays only for decoding.
    const Bytes bytes = message.ToBytes();
    Measure(state, bytes, [&] {
        // The empty message gets its type from the original, before the bytes are decoded into it.
        IMessage decoded(message.Type());
        decoded.Decode(bytes);
        return decoded;
    });
}

// The macro puts `HeartBeat()` into the function that it registers. The message is therefore built
// anew for each run, but before the timed loop starts.
BENCHMARK_CAPTURE(MessageCopy, HeartBeat, HeartBeat());
BENCHMARK_CAPTURE(MessageEncode, HeartBeat, HeartBeat());
BENCHMARK_CAPTURE(MessageDecode, HeartBeat, HeartBeat());
BENCHMARK_CAPTURE(MessageCopy, Login, Login());
BENCHMARK_CAPTURE(MessageEncode, Login, Login());
BENCHMARK_CAPTURE(MessageDecode, Login, Login());
BENCHMARK_CAPTURE(MessageCopy, MapView, MapView());
BENCHMARK_CAPTURE(MessageEncode, MapView, MapView());
BENCHMARK_CAPTURE(MessageDecode, MapView, MapView());

}  // namespace
}  // namespace ProtoBuf
