/*
 * Times a scrolling list, the building of text meshes, the tagging of emoji and the playing of a
 * film. The text benchmarks share `MeshOfText`, which takes the label type as a template
 * parameter, so that plain and rich text go through the same steps. Setup and cleanup stay outside
 * the timed loops.
 */
#include <benchmark/benchmark.h>

#include <thread>

#include "base/Format.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/loop/Application.h"
#include "engine/video/FilmPlayer.h"
#include "tests/support/ShippedFilm.h"
#include "tests/support/TemporaryFolder.h"
#include "ui/widgets/carousel/ScrollViewPro.h"
#include "ui/widgets/rich/QeltRichText.h"
#include "ui/widgets/rich/StandardEmoji.h"

namespace {

void ScrollViewProFrame(benchmark::State& state) {
    const Ref<ScrollViewPro> list = SceneObject::Create("List")->AddComponent<ScrollViewPro>();
    // The list is its own `parent`, and the item is created below it, so destroying `parent` at
    // the end removes everything that was created here.
    list->parent = &list->Owner();
    list->baseItem = SceneObject::Create("Item", list->parent);
    list->parent->AddComponent<UiRect>()->SetSizeDifference({1000, 100});
    list->baseItem->AddComponent<UiRect>()->SetSizeDifference({100, 100});
    list->SetMaxNum(static_cast<int>(state.range()));
    int index = 0;
    // With a `maxNum()` of 100 the index runs 1, 2, ... 89, 0 and starts over, so consecutive
    // rounds set different indices and stay clear of the last ten items.
    for (auto _ : state) list->set_index(++index % (list->maxNum() - 10));
    DestroyNow(list->parent);
}
BENCHMARK(ScrollViewProFrame)->Arg(100)->Arg(100'000);

std::string Repeated(std::string_view piece, int64_t count) {
    std::string text;
    while (count-- > 0) text += piece;
    return text;
}

/// Measures the time from a new text to its mesh. A plain `Text` gets the markup that the rich text creates.
template <class Label>
void MeshOfText(benchmark::State& state, const std::string& input) {
    if (const Status opened = BuiltInBundle::Open(); !opened) return state.SkipWithError(opened.Error().c_str());
    const Ref<SceneObject> chat = SceneObject::Create("Chat");
    chat->AddComponent<Qelt::UI::QeltTextManager>()->IndexSpriteInfo[0]["a"] = {.ListSpriteInfor = {{}}};
    // Parsed once, before the timing starts. The plain `Text` therefore pays for layout and mesh
    // but not for parsing, and the difference between the two results is the extra cost of the
    // rich text.
    const std::string markup =
        SceneObject::Create("Parser", chat)->AddComponent<Qelt::UI::QeltRichText>()->GetOutputText(input);
    const Ref<Text> label = SceneObject::Create("Line", chat)->AddComponent<Label>();
    label->GetRect().SetSizeDifference({600, 0});
    int round = 0;
    for (auto _ : state) {
        // The prefix alternates between 1 and 0, so each round sets a text that differs from the
        // previous one and cannot be skipped as unchanged.
        label->SetText(Format("{0}{1}", ++round % 2, std::is_same_v<Label, Text> ? markup : input));
        Graphic::RebuildDirtyMeshes();
    }
    DestroyNow(chat);
}

template <class Label>
void TextWith50PicturesAndLinks(benchmark::State& state) {
    // Each piece holds one `[#a]` and one `[-1#the mill]`, so 25 pieces make the 50 pictures and
    // links.
    MeshOfText<Label>(state, Repeated("go [#a] to [-1#the mill] ", 25));
}
BENCHMARK(TextWith50PicturesAndLinks<Text>)->Unit(benchmark::kMicrosecond);
BENCHMARK(TextWith50PicturesAndLinks<Qelt::UI::QeltRichText>)->Unit(benchmark::kMicrosecond);

// Feeds the parser brackets and tags that are never closed, and the byte 0xFF, which cannot occur
// in valid UTF-8. The second argument is ten times the first, so a time that grows much more than
// tenfold shows that the cost is not linear.
void HostileRichText(benchmark::State& state) {
    MeshOfText<Qelt::UI::QeltRichText>(
        state, Repeated("[-1#<size=900>[#a]<quad \xFF", state.range()) + Repeated("[[12#<", state.range()));
}
BENCHMARK(HostileRichText)->Arg(300)->Arg(3000)->Unit(benchmark::kMillisecond);

void TaggingARunOfEmoji(benchmark::State& state) {
    std::u16string run;
    // One pass counts as 4 emoji and adds 11 UTF-16 units: 2 for the man, 1 for the joiner, 2 for
    // the woman, 4 for the flag and 2 for the smile. An argument of 10,000 thus gives 2,500 passes
    // and 27,500 units.
    for (int64_t count = 0; count < state.range(); count += 4) run += u"👨\u200D👩🇺🇸😀";
    // `DoNotOptimize` keeps the compiler from removing a call whose result is not used.
    for (auto _ : state) benchmark::DoNotOptimize(Qelt::StandardEmoji::ReplaceEmojiInStrWithTag(run, u"[#", u"]"));
}
BENCHMARK(TaggingARunOfEmoji)->Arg(10'000)->Arg(100'000)->Unit(benchmark::kMillisecond);

/// Plays the film at 60 frames per second in real time. The processor column shows the main thread's share.
void FrameOfAPlayingFilm(benchmark::State& state) {
    const TemporaryFolder folder;
    const Ref<FilmPlayer> player = SceneObject::Create("Screen")->AddComponent<FilmPlayer>();
    player->Prepare(folder.Write("film.ogv", AsText(ShippedFilm())));
    while (!player->IsPrepared()) Application::RunFrame();
    player->Play();
    int dropped = 0;
    for (auto _ : state) {
        const int before = player->ShownFrame();
        Application::RunFrame();
        // A step from frame 10 to 13 skips 11 and 12: 13 - 10 - 1 = 2. If the same frame is still
        // shown, the result is -1, which `max` turns into 0.
        dropped += std::max(player->ShownFrame() - before - 1, 0);
        // One sixtieth of a second. Sleeping uses real time but hardly any processor time, so it
        // barely affects the processor column.
        std::this_thread::sleep_for(std::chrono::microseconds(16'667));
    }
    state.counters["dropped"] = dropped;
    DestroyNow(&player->Owner());
}
// The count is fixed, so the library does not choose its own. 340 rounds of a sixtieth of a second
// play about 5.7 seconds of the film.
BENCHMARK(FrameOfAPlayingFilm)->Iterations(340)->Unit(benchmark::kMicrosecond);

}  // namespace
