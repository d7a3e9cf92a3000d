#include "engine/graphics/assets/ShaderSource.h"

#include <algorithm>
#include <numeric>

#include "base/Format.h"
#include "base/Strings.h"

namespace {

/// Variants are identified by a 32-bit mask of keywords.
constexpr size_t kMaxKeywords = 32;

using Words = std::span<const std::string_view>;

std::vector<std::string_view> WordsOf(std::string_view line) {
    std::vector<std::string_view> words = Strings::Split(Strings::Trim(line.substr(0, line.find("//"))), ' ');
    std::erase(words, "");
    return words;
}

// Returns the whole text if it does not contain `mark`.
std::string_view Before(std::string_view text, char mark) { return text.substr(0, text.find(mark)); }

/// Reads "= 1.0;", "= vec4(1.0);" and "= vec3(1.0, 0.0, 0.5);". Does not support other expressions.
Vector4 InitializerOf(std::string_view line) {
    // "uniform vec3 _A = vec3(1.0, 0.0, 0.5);" is first cut to "uniform vec3 _A = vec3(1.0, 0.0,
    // 0.5", then to the part after the last bracket, which gives three numbers. Without an
    // initializer, the whole declaration remains; it is not a number and gives 0.
    const std::string_view declaration = Before(Before(line, ';'), ')');
    const auto numbers = Strings::Split(declaration.substr(declaration.find_last_of("=(") + 1), ',');
    Vector4 value;
    for (int axis = 0; axis < 4; ++axis) {
        // A single number fills all four axes, as `vec4(1.0)` does in GLSL. With two or three
        // numbers, the remaining axes are not assigned.
        const size_t index = numbers.size() == 1 ? 0 : axis;
        if (index < numbers.size()) value[axis] = Strings::ParseNumber<float>(numbers[index]).value_or(0);
    }
    return value;
}

bool ReadBlend(Words values, ShaderSource& source) {
    const auto blend = values.size() == 1 ? EnumByName<Blend>(values[0]) : std::nullopt;
    source.blend = blend.value_or(source.blend);
    return blend.has_value();
}

bool ReadPasses(Words values, ShaderSource& source) {
    // Removes the default pass 0, which would otherwise stay in front of the listed ones.
    source.passes.clear();
    for (const std::string_view value : values) {
        const auto pass = Strings::ParseNumber<int>(value);
        if (!pass) return false;
        source.passes.push_back(*pass);
    }
    return !values.empty();
}

bool ReadReplaces(Words values, ShaderSource& source) {
    source.replaces.assign(values.begin(), values.end());
    source.passes.resize(values.size());
    std::iota(source.passes.begin(), source.passes.end(), 0);
    return !values.empty();
}

bool ReadPragma(std::string_view name, Words values, ShaderSource& source) {
    if (name == "blend") return ReadBlend(values, source);
    if (name == "passes") return ReadPasses(values, source);
    if (name == "replaces") return ReadReplaces(values, source);
    if (name == "keywords" && values.size() <= kMaxKeywords) {
        source.keywords.assign(values.begin(), values.end());
    } else if (name == "vertex" && values.empty()) {
        source.movesVertices = true;
    } else if (name == "overlap" && values.size() == 1 && values[0] == "Once") {
        source.paintsOnce = true;
    } else if (name == "tints" && values.size() == 1 && values[0] == "Texture") {
        source.tintsTexture = true;
    } else if (name == "order" && values.size() == 1 && Strings::ParseNumber<int16_t>(values[0])) {
        source.order = *Strings::ParseNumber<int16_t>(values[0]);
    } else if (name == "include" && values.size() == 1) {
        source.includes.emplace_back(values[0]);
    } else if (name == "tag" && values.size() == 2) {
        source.tags.emplace(values[0], values[1]);
    } else {
        return false;
    }
    return true;
}

}  // namespace

Result<ShaderSource> ShaderSource::Parse(std::string_view text) {
    ShaderSource source;
    int lineNumber = 0;
    for (const std::string_view line : Strings::Split(text, '\n')) {
        ++lineNumber;
        const std::vector<std::string_view> words = WordsOf(line);
        // Removes the semicolon and an array size from the name: "_Weights[4];" becomes
        // "_Weights". If a name occurs twice, the first default stays.
        if (words.size() >= 3 && words[0] == "uniform")
            source.properties.emplace(Before(Before(words[2], ';'), '['), InitializerOf(line));
        if (words.size() < 2 || words[0] != "#pragma") {
            source.code += line;
        } else if (!ReadPragma(words[1], std::span(words).subspan(2), source)) {
            return Failure{Format("line {0}: cannot understand \"{1}\"", lineNumber, line)};
        }
        source.code += '\n';
    }
    source.tags.emplace(kRenderType, source.blend == Blend::Solid ? "Opaque" : "Transparent");
    return source;
}

std::optional<int> ShaderSource::ReplacementPassFor(const ShaderSource& other, std::string_view tag) const {
    const auto value = other.tags.find(tag);
    // The position in `replaces` is the pass: with "Opaque" and "Transparent", a shader tagged
    // "Transparent" gets pass 1. A missing tag gives no pass.
    const auto pass = value == other.tags.end() ? replaces.end() : std::ranges::find(replaces, value->second);
    return pass == replaces.end() ? std::nullopt : std::optional(static_cast<int>(pass - replaces.begin()));
}
