/*
 * Loads shaders and compiles their variants on demand. `Create` only parses the text; `Program`
 * compiles a pass with a set of keywords when it is first requested and keeps the outcome in
 * `variants_`. `Compile` puts macros for the pass, the keywords and the replaced tag values before
 * the code. Detail limits are not part of a variant's key, so changing them compiles nothing.
 */
#include "engine/graphics/assets/Shader.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Log.h"
#include "base/SetIfNew.h"
#include "engine/content/Content.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/gl/GlProgram.h"

namespace {

constexpr std::string_view kDefaultShader = R"(
#pragma tints Texture
uniform vec4 _Color = vec4(1.0);
vec4 Shade() { return Texel(uv) * color * Premultiply(_Color); }
)";

constinit int gDetailLimit = std::numeric_limits<int>::max();

}  // namespace

Ref<Shader> Shader::Find(std::string_view name) {
    return name == kDefaultName ? Default() : Content::Load<Shader>(Format("{0}{1}.shader", kFolder, name));
}

Ref<Shader> Shader::Default() {
    static Ref<Shader> shader;
    // The result is used without a check, so `kDefaultShader` must remain valid for
    // `ShaderSource::Parse`.
    if (!shader) shader = *Create(std::string(kDefaultName), kDefaultShader);
    return shader;
}

Result<Ref<Shader>> Shader::Create(std::string name, std::string_view text) {
    Result<ShaderSource> source = ShaderSource::Parse(text);
    if (!source) return Failure{source.Error()};
    const Ref<Shader> shader = Asset::Create<Shader>(std::move(*source));
    shader->SetName(std::move(name));
    return shader;
}

int Shader::GlobalDetailLimit() { return gDetailLimit; }

void Shader::SetGlobalDetailLimit(int limit) {
    if (SetIfNew(gDetailLimit, limit)) Graphics::Invalidate();
}

void Shader::SetDetailLimit(int limit) {
    if (SetIfNew(detailLimit_, limit)) Graphics::Invalidate();
}

// The stricter limit wins: with 300 for this shader and 200 for all, the result is 200.
int Shader::Detail() const { return std::min(detailLimit_, gDetailLimit); }

Shader::Shader(ShaderSource source) : source_(std::move(source)) {}

Shader::~Shader() = default;

const GlProgram* Shader::Program(int pass, uint32_t keywords) {
    // Inserts a null program before compiling. If compiling fails, the null stays, and later calls
    // return it without compiling or logging again.
    const auto [variant, isNew] = variants_.try_emplace({pass, keywords});
    if (!isNew) return variant->second.get();
    if (auto program = Compile(pass, keywords)) {
        variant->second = std::move(*program);
    } else {
        Log::Error(Format("Shader \"{0}\", pass {1}: {2}", Name(), pass, program.Error()));
    }
    return variant->second.get();
}

Result<std::unique_ptr<GlProgram>> Shader::Compile(int pass, uint32_t keywords) const {
    if (std::ranges::count(source_.passes, pass) == 0) return Failure{"the pass does not exist"};
    std::string macros = Format("#define PASS {0}\n", pass);
    for (size_t i = 0; i < source_.keywords.size(); ++i) {
        // Bit 0 is the first keyword: with the keywords A B C, the mask 5 defines A and C.
        if (keywords >> i & 1) macros += Format("#define {0}\n", source_.keywords[i]);
    }
    // The index of a tag value is also its pass number, which makes `PASS == B` work: for
    // "replaces A B", B is 1.
    for (size_t i = 0; i < source_.replaces.size(); ++i) macros += Format("#define {0} {1}\n", source_.replaces[i], i);
    std::string code;
    for (const std::string& name : source_.includes) {
        const Ref<Shader> included = Find(name);
        if (!included) return Failure{Format("the included shader \"{0}\" does not exist", name)};
        code += included->source_.code + "#line 1\n";
    }
    return GlProgram::Compile(macros, code + source_.code, source_.movesVertices);
}
