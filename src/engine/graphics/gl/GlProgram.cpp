/*
 * Builds OpenGL programs from pieces of shader text and finds out which uniforms materials can
 * set. `Compile` puts the common declarations and a `main` function around the shader's code and
 * passes both stages to `Link`. The constructor takes over the linked program, looks up the
 * uniforms that the engine sets itself, and then `FindProperties` lists the remaining ones. `Use`
 * activates the program and fills in the engine's uniforms for a view.
 */
#include "engine/graphics/gl/GlProgram.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <optional>

namespace {

// GLSL accepts nothing but comments and white space before `#version`, so this must be the first
// piece of each stage.
constexpr std::string_view kVersion = "#version 330 core\n";

// `Compile` defines `VARYING` as `out` for the vertex stage and as `in` for the pixel stage, so
// that one list declares both ends of each value.
constexpr std::string_view kBothStages = R"(
VARYING vec2 uv;
VARYING vec4 color;
VARYING vec3 worldPosition;
VARYING vec3 normal;
uniform sampler2D _MainTex;
uniform float time;
uniform float detail;
uniform vec3 eyePosition;
uniform mat4 clipToWorld;
uniform vec2 targetSize;

vec4 Texel(vec2 at) { return texture(_MainTex, at); }
vec4 Premultiply(vec4 straight) { return vec4(straight.rgb * straight.a, straight.a); }
)";

constexpr std::string_view kVertexStage = R"(
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexColor;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec3 vertexNormal;
uniform mat4 worldToClip;
uniform vec4 _MainTexTiling = vec4(1.0, 1.0, 0.0, 0.0);
// Drawing the same surface again with another shader must give exactly the same depth.
invariant gl_Position;

void Move();

void main() {
    uv = vertexUv * _MainTexTiling.xy + _MainTexTiling.zw;
    color = Premultiply(vertexColor);
    worldPosition = vertexPosition;
    normal = vertexNormal;
    Move();
    gl_Position = worldToClip * vec4(worldPosition, 1.0);
}
#line 1
)";

constexpr std::string_view kPixelStage = R"(
out vec4 pixel;

vec4 Shade();

void main() { pixel = Shade(); }
#line 1
)";

std::string Joined(std::initializer_list<std::string_view> pieces) {
    std::string whole;
    for (const std::string_view piece : pieces) whole += piece;
    return whole;
}

/// Returns the compiler's messages, or an empty text if the stage compiles.
std::string AttachStage(GLuint program, GLenum kind, const std::string& text) {
    const GLuint stage = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(stage, 1, &source, nullptr);
    glCompileShader(stage);
    GLint compiled = GL_FALSE;
    glGetShaderiv(stage, GL_COMPILE_STATUS, &compiled);
    char complaint[1024] = "";
    if (!compiled) glGetShaderInfoLog(stage, sizeof complaint, nullptr, complaint);
    glAttachShader(program, stage);
    // OpenGL keeps an attached shader until its program is deleted, so this only hands the
    // ownership to the program.
    glDeleteShader(stage);
    return complaint;
}

/// Returns nothing if materials cannot set a uniform of this type.
std::optional<GlProgram::Property> PropertyOf(std::string_view uniform, GLenum type, int entries) {
    using enum GlProgram::Property::Kind;
    // OpenGL reports an array by its first entry: "weights[0]" becomes "weights". A name that was
    // shortened here therefore belongs to an array.
    const std::string name(uniform.substr(0, uniform.find('[')));
    const auto of = [&](auto kind, int length) { return GlProgram::Property{name, kind, 0, length}; };
    if (name != uniform) {
        if (type != GL_FLOAT && type != GL_FLOAT_VEC4) return std::nullopt;
        return of(type == GL_FLOAT ? Floats : Vectors, entries);
    }
    switch (type) {
        case GL_INT: return of(Integer, 1);
        case GL_FLOAT: return of(Numbers, 1);
        case GL_FLOAT_VEC2: return of(Numbers, 2);
        case GL_FLOAT_VEC3: return of(Numbers, 3);
        case GL_FLOAT_VEC4: return of(Numbers, 4);
        case GL_FLOAT_MAT4: return of(Matrix, 4);
        case GL_SAMPLER_2D: return of(Texture, 1);
        default: return std::nullopt;
    }
}

}  // namespace

Result<std::unique_ptr<GlProgram>> GlProgram::Compile(std::string_view macros, std::string_view code,
                                                      bool movesVertices) {
    const Result<unsigned> program =
        Link(Joined({kVersion, macros, "#define VERTEX\n#define VARYING out", kBothStages, kVertexStage,
                     movesVertices ? code : "void Move() {}"}),
             Joined({kVersion, macros, "#define VARYING in", kBothStages, kPixelStage, code}));
    if (!program) return Failure{program.Error()};
    return std::make_unique<GlProgram>(*program);
}

Result<unsigned> GlProgram::Link(const std::string& vertexStage, const std::string& pixelStage) {
    const GLuint program = glCreateProgram();
    const std::string complaints =
        AttachStage(program, GL_VERTEX_SHADER, vertexStage) + AttachStage(program, GL_FRAGMENT_SHADER, pixelStage);
    glLinkProgram(program);
    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return program;

    char complaint[1024] = "";
    glGetProgramInfoLog(program, sizeof complaint, nullptr, complaint);
    // Also frees the two attached shaders.
    glDeleteProgram(program);
    // If a stage did not compile, linking fails too, but the compiler's messages name the actual
    // cause.
    return Failure{complaints.empty() ? complaint : complaints};
}

// The program is deleted by the destructor, so the id must not be owned by anything else. A
// location is -1 if the shader does not use the uniform.
GlProgram::GlProgram(unsigned linkedProgram)
    : id_(linkedProgram),
      worldToClipLocation_(glGetUniformLocation(id_, "worldToClip")),
      clipToWorldLocation_(glGetUniformLocation(id_, "clipToWorld")),
      eyeLocation_(glGetUniformLocation(id_, "eyePosition")),
      targetSizeLocation_(glGetUniformLocation(id_, "targetSize")),
      timeLocation_(glGetUniformLocation(id_, "time")),
      detailLocation_(glGetUniformLocation(id_, "detail")) {
    FindProperties();
}

GlProgram::~GlProgram() { glDeleteProgram(id_); }

void GlProgram::Use(const ViewUniforms& uniforms, float time, int detail) const {
    glUseProgram(id_);
    // OpenGL ignores values for location -1, so uniforms may be set without a test. The test below
    // saves inverting the matrix for shaders that do not need it.
    glUniformMatrix4fv(worldToClipLocation_, 1, GL_FALSE, uniforms.worldToClip.Data());
    if (clipToWorldLocation_ >= 0)
        glUniformMatrix4fv(clipToWorldLocation_, 1, GL_FALSE, uniforms.worldToClip.Inverse().Data());
    if (eyeLocation_ >= 0) glUniform3fv(eyeLocation_, 1, &uniforms.eyePosition.x);
    if (targetSizeLocation_ >= 0) glUniform2fv(targetSizeLocation_, 1, &uniforms.targetSize.x);
    glUniform1f(timeLocation_, time);
    glUniform1f(detailLocation_, static_cast<float>(detail));
}

void GlProgram::FindProperties() {
    // Must run after the locations are looked up. The -1 excludes active uniforms without a
    // location, such as members of uniform blocks.
    const std::array notProperties{-1,
                                   worldToClipLocation_,
                                   clipToWorldLocation_,
                                   eyeLocation_,
                                   targetSizeLocation_,
                                   timeLocation_,
                                   detailLocation_};
    GLint count = 0;
    glGetProgramiv(id_, GL_ACTIVE_UNIFORMS, &count);
    for (GLint index = 0; index < count; ++index) {
        char name[128] = "";
        GLint length = 0;
        GLenum type = 0;
        glGetActiveUniform(id_, index, sizeof name, nullptr, &length, &type, name);
        const GLint location = glGetUniformLocation(id_, name);
        std::optional<Property> property = PropertyOf(name, type, length);
        if (!property || std::ranges::find(notProperties, location) != notProperties.end()) continue;
        // `initial` is not used for arrays and matrices: unset arrays are zero, unset matrices the identity.
        float initial[16] = {};
        // Reads the default from the shader text, as no value has been set since linking. If
        // `_MainTexTiling` is in use, it is listed with length 4 and the initial value (1, 1, 0,
        // 0). The buffer has 16 entries because a 4x4 matrix fills them all.
        glGetUniformfv(id_, location, initial);
        property->location = location;
        property->initial = {initial[0], initial[1], initial[2], initial[3]};
        properties_.push_back(std::move(*property));
    }
}
