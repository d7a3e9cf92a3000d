#pragma once

#include <limits>
#include <map>
#include <memory>

#include "engine/graphics/assets/ShaderSource.h"
#include "engine/object/Asset.h"

class GlProgram;

/// A program that computes the colours of pixels. `ShaderSource` describes the file format. Each combination of a pass
/// and keywords is a variant, which is compiled when it is first used.
class Shader : public Asset {
public:
    static constexpr std::string_view kFolder = "Shaders/";
    static constexpr std::string_view kDefaultName = "Default";

    /// Returns the asset "Shaders/NAME.shader", or `Default()` for `kDefaultName`. Empty if the asset is missing or
    /// damaged.
    static Ref<Shader> Find(std::string_view name);
    /// Multiplies the texture, the vertex colour and `_Color`. Built in, so that drawing works without content.
    static Ref<Shader> Default();
    static Result<Ref<Shader>> Create(std::string name, std::string_view text);

    /// The upper limit of `detail` for all shaders. With less detail, shaders may skip expensive effects.
    static int GlobalDetailLimit();
    static void SetGlobalDetailLimit(int limit);
    void SetDetailLimit(int limit);
    int Detail() const;

    explicit Shader(ShaderSource source);
    ~Shader() override;

    const ShaderSource& Source() const { return source_; }

    /// Returns null if the pass does not exist or the variant does not compile. Logs one error per variant. Bit `i` of
    /// `keywords` turns on `Source().keywords[i]`.
    const GlProgram* Program(int pass, uint32_t keywords);

private:
    Result<std::unique_ptr<GlProgram>> Compile(int pass, uint32_t keywords) const;

    ShaderSource source_;
    int detailLimit_ = std::numeric_limits<int>::max();
    std::map<std::pair<int, uint32_t>, std::unique_ptr<GlProgram>> variants_;
};
