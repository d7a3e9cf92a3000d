#pragma once

#include <map>
#include <optional>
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
///     normal                      in the world, not normalized; zero for anything but a mesh with normals
///     Texel(uv)                   the main texture, `_MainTex`, premultiplied like all textures
///     Premultiply(c)              for colour properties, which have straight alpha
///     time, detail                game seconds, and the detail limit that holds for the shader
///     eyePosition, clipToWorld    of the camera; `targetSize` counts the pixels that it draws into
///
/// Its own uniforms (int, float, vec2 to vec4, mat4, sampler2D, and arrays of float or vec4) are the properties of
/// materials; their initializers are the defaults. These lines tell the engine about it:
///
///     #pragma blend Alpha | Additive | Multiply | Solid
///     #pragma overlap Once        of all that a camera draws with such shaders, only the first paints a pixel
///     #pragma tints Texture       Shade is `Texel(uv)`, tinted: where texture and colours are opaque, so is the result
///     #pragma order -10           is added to the sorting order of the renderers that use it
///     #pragma keywords A B        macros that materials switch on
///     #pragma passes 0 1          the values that the macro PASS may have; the first draws geometry
///     #pragma include Shared/X    the code of "Shaders/Shared/X.shader" stands before its own; includes do not nest
///     #pragma tag NAME VALUE      what kind of surface it paints, for a camera's `Replacement`
///     #pragma replaces A B        as a replacement it has a pass for each of these tag values: `#if PASS == A`
///     #pragma vertex              it moves vertices: see below
///
/// With the last, the code is compiled for the vertices too, with the macro VERTEX, and must then define
/// `void Move()` and not `Shade`. That may change `worldPosition`, `normal`, `uv` and `color`, and set further values
/// that are declared as `VARYING vec3 name;` for both.
struct ShaderSource {
    /// The tag that every shader has: unless it says otherwise, "Opaque" if it is solid and else "Transparent".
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
    /// The tag value that each pass replaces.
    std::vector<std::string> replaces;
    /// With their defaults.
    std::map<std::string, Vector4, std::less<>> properties;

    /// The pass with which this shader stands in for `other`; nothing if it has none for that one's value of the tag.
    std::optional<int> PassInPlaceOf(const ShaderSource& other, std::string_view tag) const;

    /// Fails for a pragma that it does not understand. The GLSL is checked when it is first drawn with.
    static Result<ShaderSource> Parse(std::string_view text);
};
