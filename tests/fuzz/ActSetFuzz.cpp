// Reads the bytes as the acts of a set and as actions: starts, events and cancellations, while actors are created and
// destroyed. Nothing may throw, and no object or asset may be left.

#include <cstdlib>

#include "act/actors/ActorMgr.h"
#include "act/kinds/ActKind.h"
#include "act/running/ActMgr.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/content/Content.h"
#include "engine/loop/Application.h"
#include "engine/maths/Random.h"
#include "engine/object/Census.h"
#include "tests/support/TestClock.h"
#include "tests/support/act/SmallStage.h"

namespace Qelt::Act {
namespace {

// Turns the input into decisions, one byte for each. When the bytes run out, each decision is 0,
// the first option, so an input of any length gives a complete run. The count passed to Below must
// not be 0, and options beyond the 256th can't be reached.
class Choices {
public:
    Choices(const uint8_t* data, size_t size) : bytes_(data, size) {}

    bool AreLeft() const { return next_ < bytes_.size(); }
    size_t Below(size_t count) { return AreLeft() ? bytes_[next_++] % count : 0; }
    /// Selects one of the words, which are separated by spaces.
    std::string OneOf(std::string_view words) {
        const std::vector<std::string_view> all = Strings::Split(words, ' ');
        return std::string(all[Below(all.size())]);
    }

private:
    ByteView bytes_;
    size_t next_ = 0;
};

/// The type of a property and useful values for it.
std::pair<const char*, const char*> ValuesFor(std::string_view name, const std::type_info& type) {
    if (type == typeid(bool)) return {"bool", "true false"};
    if (type == typeid(int)) return {"int", "1 0 -1 15 2147483647"};
    // 3e38 is just below the largest float, so that sums and products overflow to infinity, while
    // 1e-30 is a tiny divisor.
    if (type == typeid(float)) return {"float", "0.3 0 -1 2 3e38 1e-30"};
    if (type == typeid(Vector3)) return {"vector3", "1,2,3 0,0,0 3e38,-3e38,3e38 1,1"};
    if (type == typeid(TrackDirectionType)) return {"track_dir", "fixed tangent target"};
    if (type == typeid(std::vector<std::string>)) return {"string_array", "Arc;StraightLine ;"};
    // The order of these checks matters, since a name containing both "actor" and "bone" gets the
    // words for actors. #Actor matches a parameter that Meddle passes when it starts a set.
    if (Strings::Contains(name, "actor") || name == "ref_prefab") return {"string", "Blue Red Hand Nobody #Actor"};
    if (Strings::Contains(name, "bone")) return {"string", "Hand Sheath Tail . .."};
    if (name == "name" || name == "track_id" || name == "asset_name") return {"string", "strike run Arc Talk Missing"};
    return {"string", "Assets/Spark.prefab Assets/Storm.prefab Assets/Ray.prefab Assets/Bolt.prefab Assets/A.asset"};
}

// Makes one act with chosen timing and properties. The property names are not listed here: the
// act's kind is created once with a probe, which reports each property that the kind reads, and
// the callback adds a value for it to the act. A property added to a kind is thus tested without a
// change here.
std::shared_ptr<ActData> ChooseAct(Choices& choices) {
    const auto act = SmallStage::MakeAct(choices.OneOf("ActEffect ActAreaEffect ActTrackEffect ActLinkEffect "
                                                       "ActLightningChain ActAnimation ActSound ActActSetTimeline"),
                                         choices.OneOf("0 0.3 -1 #Hit #Hit,0.2 # Tap Other #,x"));
    act->StopWhenCancel = choices.Below(2);
    act->CreateWhenCanceled = choices.Below(2);

    PropertiesParameter probe(nullptr);
    probe.onRead = [&](std::string_view name, const std::type_info& type) {
        const auto [typeName, values] = ValuesFor(name, type);
        // Of the eight forms, 0 to 2 leave the property out, 3 to 6 take a value suited to its
        // type, and 7 takes a reference or junk. The declared type stays right even then, so the
        // parser meets a text that does not fit it.
        const size_t form = choices.Below(8);
        if (form < 3) return;
        act->AddRawProperty(std::string(name), choices.OneOf(form == 7 ? "#Hit #Actor #Missing @x # junk" : values),
                            typeName);
    };
    ActSet set("", ActSetData(), probe);
    // Only the reads matter, so the created object is dropped. Each kind named above must be
    // registered, because the result of Find is used unchecked.
    ActKind::Find("Qelt.Act." + act->type)->create(set, probe);
    return act;
}

void RunActFrames(int count, double seconds) {
    static TestClock& clock = TestClock::Install();
    // The clock moves first, so that the acts and the engine see the same new time within a frame.
    for (int frame = 0; frame < count; ++frame) {
        clock.Advance(seconds);
        ActMgr::Update();
        Application::RunFrame();
    }
}

/// Called between frames and by the sound callback.
void Meddle(Choices& choices, std::shared_ptr<ActSet>& kept) {
    const std::string name = choices.OneOf("Blue Red");
    // As this also runs inside the sound callback, sets and actors can be destroyed in the middle
    // of an update.
    switch (choices.Below(8)) {
        case 0: ActMgr::StartActSet("A", name, {{"Hit", "0.2"}, {"Actor", "Red"}}); break;
        case 1: ActMgr::CancelActSet(name); break;
        case 2: ActorMgr::DestroyActor(name); break;
        case 3: SmallStage::AddSoldier(name, {1, 0, 0}); break;
        case 4: ActMgr::DestroyAllActSet(); break;
        case 5:
            // Keeps a reference of its own, so that the next two cases can also reach a set that
            // has since been cancelled or destroyed.
            kept = ActMgr::CreateActSet("A", name);
            ActMgr::AddActSetDrive(kept);
            kept->Start();
            break;
        case 6:
            if (kept) kept->TriggerEvent("Tap", {{"Actor", MixedValue::New(ActorMgr::GetActor(name))}});
            break;
        case 7:
            // Gives limits from -1 to 2, which include zero and a negative count.
            if (kept) kept->SetTriggerEventMaxCount("Tap", static_cast<int>(choices.Below(4)) - 1);
            break;
    }
}

// Plays one input from start to end: defines set "A" from one to five acts, places two actors,
// alternates deeds with frames, and then removes everything so that the caller can compare the
// counts. The local references to acts and sets end with this function, before that comparison.
void PlayChosenSet(Choices& choices) {
    // Without a fixed seed, the same bytes could give a different run and a failure could not be
    // repeated.
    Random::Seed(1);
    ActDataList acts(1 + choices.Below(5));
    for (auto& act : acts) act = ChooseAct(choices);
    SmallStage::Define("A", acts);
    // The first letter gives the place: 'B' is 66 and stands at x = 6.6, 'R' is 82 and stands at
    // 8.2.
    for (const char* name : {"Blue", "Red"}) SmallStage::AddSoldier(name, {name[0] / 10.0f, 0, 0});

    std::shared_ptr<ActSet> kept;
    // Shared by the loop and the sound callback. It bounds the run even if a deed starts a set
    // whose sound causes the next deed.
    int deedsLeft = 60;
    const auto meddle = [&] {
        if (choices.AreLeft() && deedsLeft-- > 0) Meddle(choices, kept);
    };
    ActMgr::ActSoundPlay() = [&](const std::string&, float, float) { meddle(); };
    while (choices.AreLeft() && deedsLeft > 0) {
        meddle();
        RunActFrames(static_cast<int>(choices.Below(4)), 0.15);
    }

    // The callback refers to local variables and would outlive them. Clearing it first also keeps
    // the frames below from starting new sets.
    ActMgr::ActSoundPlay() = nullptr;
    kept.reset();
    // A timeline may have started a set that is not added yet.
    for (int round = 0; round < 2; ++round) {
        // The frame comes before the destruction, so that a waiting set is added and can then be
        // destroyed.
        RunActFrames(1, 0.15);
        ActMgr::DestroyAllActSet();
    }
    ActorMgr::DestroyAllActors();
    // Lets 5.5 seconds pass, so that objects destroyed with a delay are gone before they are
    // counted.
    RunActFrames(22, 0.25);
}

/// Loads all assets that a set can use. Returns the number of objects and the number of assets.
std::pair<size_t, size_t> PrepareStage() {
    // Static, because the shipped files must remain for all later inputs.
    static const TemporaryFolder folder;
    SmallStage::Ship(folder);
    // An asset first loaded during a run would look like one left behind, so these are loaded
    // before the counts are taken.
    for (const char* name : {"Soldier.prefab", "Storm.prefab", "Res/Combat/Data/Timelines/Talk.asset"})
        Content::Load(std::string("Assets/") + name);
    // An exception that is caught and logged would otherwise go unnoticed.
    Log::AddListener([](const LogMessage& message) {
        if (message.level == LogLevel::Exception) std::abort();
    });
    RunActFrames(1, 0);
    return {SmallStage::AllObjects().size(), CountLivingAssets()};
}

}  // namespace
}  // namespace Qelt::Act

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    // Prepared once per process. Later inputs are compared with the same counts, so a run must
    // leave the stage as it found it.
    static const std::pair<size_t, size_t> before = Qelt::Act::PrepareStage();
    Qelt::Act::Choices choices(data, size);
    Qelt::Act::PlayChosenSet(choices);
    const std::pair after{Qelt::Act::SmallStage::AllObjects().size(), CountLivingAssets()};
    // Compares for inequality, so a prepared object or asset that has disappeared is a fault as
    // well as one left over.
    if (after != before || Qelt::Act::ActMgr::CountActSets() > 0) std::abort();
    return 0;
}
