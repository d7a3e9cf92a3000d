/*
 * Times the layout of a long mixed text of Latin, Chinese, emoji and markup, and the opening of
 * font files. Generating and measuring use the same text and settings, so their times can be
 * compared, while the plain loop over that text gives a lower bound. Benchmarks that need fonts
 * open the built-in bundle first and skip themselves with its error if that fails.
 */
#include <benchmark/benchmark.h>

#include "base/Utf.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/content/Content.h"
#include "engine/text/TextGenerator.h"

namespace {

std::string TenThousandCharacters() {
    std::string text;
    // The length is checked only between whole paragraphs, so the result has at least 10,000
    // characters and usually somewhat more. The characters of the tags count too.
    while (Utf::Length(text) < 10'000) {
        text +=
            "A monkey bit through the <color=#F5414F>cable</color>. Your army is <b>safe</b>, all 1,840 of them! "
            "猴子咬断了网线，你的军队很安全。🐒🍌\n";
    }
    return text;
}

TextSettings Column() { return {.font = Font::Default(), .extents = {600, 0}, .scale = 1.5f}; }

void TextGenerate(benchmark::State& state) {
    if (const Status opened = BuiltInBundle::Open(); !opened) return state.SkipWithError(opened.Error().c_str());
    const std::string text = TenThousandCharacters();
    const TextSettings settings = Column();
    TextGenerator generator;
    // One call outside the timing, so that the loop measures repeated generation with a generator
    // that has already been used.
    generator.Generate(text, settings);
    for (auto _ : state) generator.Generate(text, settings);
}
BENCHMARK(TextGenerate)->Unit(benchmark::kMillisecond);

void TextMeasure(benchmark::State& state) {
    if (const Status opened = BuiltInBundle::Open(); !opened) return state.SkipWithError(opened.Error().c_str());
    const std::string text = TenThousandCharacters();
    const TextSettings settings = Column();
    TextGenerator generator;
    for (auto _ : state) benchmark::DoNotOptimize(generator.PreferredHeight(text, settings));
}
BENCHMARK(TextMeasure)->Unit(benchmark::kMillisecond);

/// The minimum for any layout: decodes each character and writes four vertices for it.
void TextPlainLoop(benchmark::State& state) {
    const std::string text = TenThousandCharacters();
    std::vector<Vertex> vertices;
    for (auto _ : state) {
        vertices.clear();
        // The header has no increment because `Next` itself moves `next` past the character it
        // decodes.
        for (size_t next = 0; next < text.size();) {
            vertices.insert(vertices.end(), 4, Vertex{{static_cast<float>(Utf::Next(text, next)), 0, 0}});
        }
        benchmark::DoNotOptimize(vertices.data());
    }
}
BENCHMARK(TextPlainLoop)->Unit(benchmark::kMillisecond);

/// The cost of opening a font file of each kind for the first label, without its glyphs.
void TextOpenFace(benchmark::State& state, const char* path) {
    if (const Status opened = BuiltInBundle::Open(); !opened) return state.SkipWithError(opened.Error().c_str());
    // Both the reading and the construction of the typeface are repeated in each pass, and the
    // temporary is destroyed before the next one.
    for (auto _ : state) benchmark::DoNotOptimize(Typeface(*Content::Read(path)).Has('a'));
}
BENCHMARK_CAPTURE(TextOpenFace, latin, "Fonts/Fredoka/latin-600.woff")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(TextOpenFace, eastAsian, "Fonts/Fallback/EastAsian.ttf")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(TextOpenFace, emoji, "Fonts/Fallback/Emoji.ttf")->Unit(benchmark::kMillisecond);

}  // namespace
