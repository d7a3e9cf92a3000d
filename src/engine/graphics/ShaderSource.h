#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Result.h"
#include "engine/maths/Vector4.h"

/// How a shader's result meets what is drawn already. Only `Solid` hides what lies behind it by depth.
DESCRIBED_ENUM(Blend, Alpha, Additive, Multiply, Solid);

/// A shader file: GLSL 3.30 that defines `vec4 Shade()`, the colour of one pixel with premultiplied alpha. It may use
///
///     uv, color, worldPosition    of the vertices; `color` is premultiplied
///     Texel(uv)                   the main texture, `_MainTex`, premultiplied like all textures
///     Premultiply(c)              for colour properties, which have straight alpha
///     time, detail                game seconds, and the detail limit that holds for the shader
///
/// Its own uniforms (float, vec4, sampler2D) are the properties of materials; their initializers are the defaults.
/// These lines tell the engine about it:
///
///     #pragma blend Alpha | Additive | Multiply | Solid
///     #pragma lit                 meshes get the directional light mixed into `color`
///     #pragma keywords A B        macros that materials switch on
///     #pragma passes 0 1          the values that the macro PASS may have; the first draws geometry
struct ShaderSource {
    std::string code;
    Blend blend = Blend::Alpha;
    bool lit = false;
    std::vector<std::string> keywords;
    std::vector<int> passes{0};
    /// With their defaults.
    std::map<std::string, Vector4, std::less<>> properties;

    /// Fails for a pragma that it does not understand. The GLSL is checked when it is first drawn with.
    static Result<ShaderSource> Parse(std::string_view text);
};
