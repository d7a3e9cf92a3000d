#pragma once

#include <limits>
#include <map>
#include <memory>

#include "engine/graphics/assets/ShaderSource.h"
#include "engine/object/Asset.h"

class GlProgram;

/// A way to colour pixels, written as ShaderSource tells. Its variants are compiled when they are first drawn with.
class Shader : public Asset {
public:
    static constexpr std::string_view kFolder = "Shaders/";
    static constexpr std::string_view kDefaultName = "Default";

    /// The content's "Shaders/NAME.shader", or empty.
    static Ref<Shader> Find(std::string_view name);
    /// Texture times vertex colour. It is built in, so that something can be drawn without any content.
    static Ref<Shader> Default();
    static Result<Ref<Shader>> Create(std::string name, std::string_view text);

    /// A shader reads the lower of this and its own limit as `detail`, and may leave out costly work by it.
    static int GlobalDetailLimit();
    static void SetGlobalDetailLimit(int limit);
    void SetDetailLimit(int limit);
    int Detail() const;

    explicit Shader(ShaderSource source);
    ~Shader() override;

    const ShaderSource& Source() const { return source_; }

    /// For the painter. `keywords` has a bit for each keyword of the source. Null, with one error in the log, for a
    /// pass that does not exist or a variant that does not compile.
    const GlProgram* Program(int pass, uint32_t keywords);

private:
    Result<std::unique_ptr<GlProgram>> Compile(int pass, uint32_t keywords) const;

    ShaderSource source_;
    int detailLimit_ = std::numeric_limits<int>::max();
    std::map<std::pair<int, uint32_t>, std::unique_ptr<GlProgram>> variants_;
};
