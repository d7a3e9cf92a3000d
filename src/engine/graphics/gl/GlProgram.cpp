#include "engine/graphics/gl/GlProgram.h"

#include <epoxy/gl.h>

namespace {

constexpr std::string_view kVersion = "#version 330 core\n";

constexpr std::string_view kVertexStage = R"(
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexColor;
layout(location = 2) in vec2 vertexUv;
uniform mat4 worldToClip;
uniform vec4 _MainTexTiling = vec4(1.0, 1.0, 0.0, 0.0);
out vec2 uv;
out vec4 color;
out vec3 worldPosition;

void main() {
    uv = vertexUv * _MainTexTiling.xy + _MainTexTiling.zw;
    color = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
    worldPosition = vertexPosition;
    gl_Position = worldToClip * vec4(vertexPosition, 1.0);
}
)";

constexpr std::string_view kPixelStage = R"(
in vec2 uv;
in vec4 color;
in vec3 worldPosition;
uniform sampler2D _MainTex;
uniform float time;
uniform float detail;
out vec4 pixel;

vec4 Texel(vec2 at) { return texture(_MainTex, at); }
vec4 Premultiply(vec4 straight) { return vec4(straight.rgb * straight.a, straight.a); }
vec4 Shade();

void main() { pixel = Shade(); }
#line 1
)";

/// Returns the compiler's complaint, or nothing.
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
    glDeleteShader(stage);
    return complaint;
}

std::optional<GlProgram::Property::Kind> KindOf(GLenum type) {
    switch (type) {
        case GL_FLOAT: return GlProgram::Property::Kind::Float;
        case GL_FLOAT_VEC4: return GlProgram::Property::Kind::Vector;
        case GL_SAMPLER_2D: return GlProgram::Property::Kind::Texture;
        default: return std::nullopt;
    }
}

}  // namespace

Result<std::unique_ptr<GlProgram>> GlProgram::Compile(std::string_view macros, std::string_view code) {
    const GLuint program = glCreateProgram();
    const std::string head = std::string(kVersion).append(macros);
    std::string complaints = AttachStage(program, GL_VERTEX_SHADER, std::string(head).append(kVertexStage));
    complaints += AttachStage(program, GL_FRAGMENT_SHADER, std::string(head).append(kPixelStage).append(code));
    glLinkProgram(program);
    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return std::make_unique<GlProgram>(program);

    char complaint[1024] = "";
    glGetProgramInfoLog(program, sizeof complaint, nullptr, complaint);
    glDeleteProgram(program);
    return Failure{complaints.empty() ? complaint : complaints};
}

GlProgram::GlProgram(unsigned linkedProgram)
    : id_(linkedProgram),
      worldToClipLocation_(glGetUniformLocation(id_, "worldToClip")),
      timeLocation_(glGetUniformLocation(id_, "time")),
      detailLocation_(glGetUniformLocation(id_, "detail")) {
    FindProperties();
}

GlProgram::~GlProgram() { glDeleteProgram(id_); }

void GlProgram::Use(const Matrix4& worldToClip, float time, int detail) const {
    glUseProgram(id_);
    glUniformMatrix4fv(worldToClipLocation_, 1, GL_FALSE, worldToClip.Data());
    glUniform1f(timeLocation_, time);
    glUniform1f(detailLocation_, static_cast<float>(detail));
}

void GlProgram::FindProperties() {
    GLint count = 0;
    glGetProgramiv(id_, GL_ACTIVE_UNIFORMS, &count);
    for (GLint index = 0; index < count; ++index) {
        char name[128] = "";
        GLint length = 0;
        GLenum type = 0;
        glGetActiveUniform(id_, index, sizeof name, nullptr, &length, &type, name);
        const GLint location = glGetUniformLocation(id_, name);
        const auto kind = KindOf(type);
        if (!kind || location < 0 || location == timeLocation_ || location == detailLocation_) continue;
        float initial[4] = {};
        glGetUniformfv(id_, location, initial);
        properties_.push_back({name, *kind, location, {initial[0], initial[1], initial[2], initial[3]}});
    }
}
