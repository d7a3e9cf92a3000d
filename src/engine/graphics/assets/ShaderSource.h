#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Result.h"
#include "engine/maths/Vector4.h"

/// The operation that combines a shader's colours with the colours already in the target. Only `Solid` writes depth.
/// Surfaces that are drawn later are therefore hidden behind solid surfaces, but not behind others.
DESCRIBED_ENUM(Blend, Alpha, Additive, Multiply, Solid);

/// The format of shader files: GLSL 3.30 that defines `vec4 Shade()`, which returns the colour of a pixel with
/// premultiplied alpha. It may use
///
///     uv, color, worldPosition    of the vertices; `color` is premultiplied
///     normal                      in world space, not normalized; zero for geometry without normals
///     Texel(uv)                   the main texture, `_MainTex`, premultiplied like all textures
///     Premultiply(c)              converts colour properties, which are not premultiplied
///     time, detail                the game time in seconds, and `Shader::Detail`
///     eyePosition, clipToWorld    of the camera; `targetSize` is the size of its target in pixels
///
/// The shader's own uniforms (int, float, vec2 to vec4, mat4, sampler2D, and arrays of float or vec4) are the
/// properties of materials. The initializers of numbers and vectors are the defaults. Arrays are zero and matrices the
/// identity by default. These pragmas set options:
///
///     #pragma blend Alpha | Additive | Multiply | Solid
///     #pragma overlap Once        paints each pixel only once, even where surfaces with this pragma overlap
///     #pragma tints Texture       declares that `Shade` only tints `Texel(uv)`, and that opaque pixels stay opaque
///     #pragma order -10           added to the sorting order of renderers with this shader
///     #pragma keywords A B        macros that materials can define
///     #pragma passes 0 1          the possible values of the macro PASS; geometry is drawn with the first
///     #pragma include Shared/X    inserts the code of "Shaders/Shared/X.shader" at the top; includes cannot be nested
///     #pragma tag NAME VALUE      the kind of surface, used by the `Replacement` of a camera
///     #pragma replaces A B        defines the passes for a `Replacement`, one for each tag value: surfaces with the
///                                 tag value A are drawn with `PASS == A`
///     #pragma vertex              the shader also moves vertices, see below
///
/// With `#pragma vertex`, the code is compiled a second time as the vertex stage, with the macro VERTEX. There it must
/// define `void Move()` instead of `Shade`. `Move` may change `worldPosition`, `normal`, `uv` and `color`, and set
/// values declared as `VARYING vec3 name;` that `Shade` can read.
struct ShaderSource {
    /// A tag of every shader. The default value is "Opaque" for solid shaders, else "Transparent".
    static constexpr std::string_view kRenderType = "RenderType";

    std::string code;
    Blend blend = Blend::Alpha;
    bool paintsOnce = false;
    bool movesVertices = false;
    bool tintsTexture = false;
    int order = 0;
    std::vector<std::string> keywords;
    std::vector<int> passes{0};
    std::vector<std::string> includes;
    std::map<std::string, std::string, std::less<>> tags;
    /// When this shader replaces other shaders, pass `i` draws the surfaces whose own shader has the tag value
    /// `replaces[i]`.
    std::vector<std::string> replaces;
    /// Default values by property name. The values of textures, arrays and matrices have no meaning.
    std::map<std::string, Vector4, std::less<>> properties;

    /// Returns the pass that draws the geometry of `other` when this shader replaces `other`. The value of `tag` in
    /// `other` selects the pass. Returns nothing if no pass matches.
    std::optional<int> ReplacementPassFor(const ShaderSource& other, std::string_view tag) const;

    /// Fails if a pragma is unknown or wrong. The GLSL code itself is checked when the shader is first used.
    static Result<ShaderSource> Parse(std::string_view text);
};
