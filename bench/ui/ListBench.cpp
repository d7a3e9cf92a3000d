/*
 * Measures what it costs three kinds of recycling lists to scroll by one item. Each benchmark
 * builds its window from a JSON template, fills it with the number of items in its argument and
 * passes it to a shared loop, which moves the content and informs the list. That loop also counts
 * allocations and destroys the list at the end.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/Templates.h"
#include "tests/support/AllocationCounter.h"
#include "ui/widgets/lists/CardRow.h"
#include "ui/widgets/lists/SectionList.h"

namespace {

// Must match the size of the header and item templates in `BuildList`. A window of 800 then shows
// eight of them.
constexpr float kListItemSize = 100;
/// The lists scroll back and forth over this many items in their middle.
constexpr int kItemsScrolledOver = 40;

/// Creates a window that shows eight items, with the given components.
Ref<SceneObject> BuildList(const std::string& components) {
    // The text is inserted among the members of a JSON object, so it must consist of members
    // separated by commas, without outer braces.
    const Ref<SceneObject> source = Templates::Read(
        *Json::Parse(R"({"components": {"UiRect": {"size": [800, 800]}, )" + components + R"(}, "children": [
            {"name": "Content", "components": {"UiRect": {}}},
            {"name": "Header", "components": {"UiRect": {"size": [100, 100]}}},
            {"name": "Item", "components": {"UiRect": {"size": [100, 100]}}}]})"),
        "ListBench");
    return Templates::Copy(*source);
}

/// Each step is the work of a frame in which the list moves by one item. The time should not depend on the number of
/// items.
void ScrollToAndFro(benchmark::State& state, Ref<SceneObject> list) {
    const Ref<ScrollArea> area = list->GetComponent<ScrollArea>();
    int step = 0;
    const auto advance = [&] {
        // The absolute value makes a path to and fro: steps 0, 40 and 80 give the offsets 40, 0
        // and 40. With 100 items the list moves between items 50 and 90, so the eight visible ones
        // never reach its end.
        const int64_t item = state.range(0) / 2 + std::abs(step++ % (2 * kItemsScrolledOver) - kItemsScrolledOver);
        // The half item keeps each position between two borders, so every step crosses exactly one
        // of them.
        const float distance = (static_cast<float>(item) + 0.5f) * kListItemSize;
        // A column scrolls on as its content moves up, a row as its content moves left, hence the
        // minus sign.
        area->content->SetAnchoredPosition(area->vertical ? Vector2{0, distance} : Vector2{-distance, 0});
        // Tells the list by hand that the position has changed, as part of the timed step.
        area->onValueChanged.Invoke({});
    };
    while (step < 2 * kItemsScrolledOver) advance();
    // Starts after one full round, so that what the list creates on its first pass is not counted.
    const AllocationCounter allocations;
    for (auto _ : state) advance();
    const auto allocated = static_cast<double>(allocations.Count());
    state.counters["allocations"] = benchmark::Counter(allocated, benchmark::Counter::kAvgIterations);
    DestroyNow(list);
}

void ScrollColumn(benchmark::State& state) {
    const auto list = BuildList(R"("ScrollArea": {"content": "Content"}, "RecyclingList": {"rowTemplates": ["Item"]})");
    list->GetComponent<RecyclingList>()->Initialize([](RecyclingList& rows, int) { return rows.TakeRow("Item"); });
    list->GetComponent<RecyclingList>()->SetCount(static_cast<int>(state.range(0)));
    ScrollToAndFro(state, list);
}
BENCHMARK(ScrollColumn)->Arg(100)->Arg(100'000);

void ScrollCardRow(benchmark::State& state) {
    const auto list = BuildList(R"("ScrollArea": {"content": "Content", "horizontal": true, "vertical": false},
        "RecyclingList": {"rowTemplates": ["Item"]}, "CardRow": {})");
    // The empty callback leaves only the list's own work in the result.
    list->GetComponent<UI::CardRow>()->Init([](Ref<SceneObject>, int) {});
    list->GetComponent<UI::CardRow>()->ShowList(static_cast<int>(state.range(0)));
    ScrollToAndFro(state, list);
}
BENCHMARK(ScrollCardRow)->Arg(100)->Arg(100'000);

void ScrollSectionList(benchmark::State& state) {
    const auto list = BuildList(R"("ScrollArea": {"content": "Content"},
        "RecyclingList": {"rowTemplates": ["Header", "Item"]}, "SectionList": {})");
    list->GetComponent<UI::SectionList>()->Init([](Ref<SceneObject>, int) {}, [](Ref<SceneObject>, int, int) {});
    constexpr int kRowsPerSection = 4;
    // A section takes five items, its header and four rows. An argument of 100 thus gives 20
    // sections, and the list is again 100 items long, like the others.
    const std::vector<int> rowCounts(state.range(0) / (kRowsPerSection + 1), kRowsPerSection);
    list->GetComponent<UI::SectionList>()->ShowList(rowCounts);
    ScrollToAndFro(state, list);
}
BENCHMARK(ScrollSectionList)->Arg(100)->Arg(100'000);

}  // namespace
