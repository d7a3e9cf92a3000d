#include "engine/graphics/gl/Painter.h"

#include <epoxy/gl.h>

#include <limits>
#include <utility>

#include "engine/loop/Time.h"
#include "engine/platform/Window.h"

namespace {

constexpr std::string_view kMaskShader = R"(
vec4 Shade() {
    if (Texel(uv).a < 0.5) discard;
    return vec4(0.0);
})";

const void* AsOffset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

void SetEnabled(GLenum capability, bool enabled) { enabled ? glEnable(capability) : glDisable(capability); }

void DescribeAttribute(GLuint index, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, count, type, type != GL_FLOAT, sizeof(Vertex), AsOffset(offset));
}

/// Asks the renderer's overrides, then the material, then the global values.
template <class Value>
Value Resolve(const DrawState& state, Value (Material::*find)(std::string_view) const, std::string_view name) {
    for (const Ref<Material>& source : {state.overrides, state.material}) {
        if (Value value = source ? ((*source).*find)(name) : Value()) return value;
    }
    return (Material::Globals().*find)(name);
}

void BindTexture(const GlProgram::Property& property, const DrawState& state, int unit) {
    const bool isGiven = state.texture && property.name == Material::kMainTexture;
    const Ref<Texture> texture = isGiven ? state.texture : Resolve(state, &Material::GetTexture, property.name);
    glActiveTexture(GL_TEXTURE0 + unit);
    (texture ? texture : Texture::White())->Bind();
    glUniform1i(property.location, unit);
}

void SetProperties(const GlProgram& program, const DrawState& state) {
    int unit = 0;
    for (const GlProgram::Property& property : program.Properties()) {
        if (property.kind == GlProgram::Property::Kind::Texture) {
            BindTexture(property, state, unit++);
            continue;
        }
        const Vector4 value = Resolve(state, &Material::FindValue, property.name).value_or(property.initial);
        if (property.kind == GlProgram::Property::Kind::Float) {
            glUniform1f(property.location, value.x);
        } else {
            glUniform4f(property.location, value.x, value.y, value.z, value.w);
        }
    }
}

uint32_t KeywordsOf(const Shader& shader, const DrawState& state) {
    uint32_t keywords = 0;
    for (size_t i = 0; i < shader.Source().keywords.size(); ++i) {
        keywords |= uint32_t{Resolve(state, &Material::IsKeywordOn, shader.Source().keywords[i])} << i;
    }
    return keywords;
}

void SetClip(const Rect& clip, const Matrix4& worldToClip, const GlTarget& target) {
    const auto toPixels = [&](Vector2 corner) {
        const Vector2 size{static_cast<float>(target.Width()), static_cast<float>(target.Height())};
        const Vector2 viewport = (worldToClip.ProjectPoint(Vector3::FromXY(corner)).XY() + Vector2{1, 1}) / 2;
        return Max(Vector2{}, Min(size, Scale(viewport, size)));
    };
    const Vector2 low = toPixels(clip.Min());
    const Vector2 high = Max(low, toPixels(clip.Max()));
    const int left = Maths::RoundToInt(low.x);
    const int bottom = Maths::RoundToInt(low.y);
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, Maths::RoundToInt(high.x) - left, Maths::RoundToInt(high.y) - bottom);
}

/// The stencil value of a pixel counts the open masks that cover it.
void SetMask(MaskStep step, int depth) {
    SetEnabled(GL_STENCIL_TEST, step != MaskStep::None || depth > 0);
    glStencilFunc(GL_EQUAL, step == MaskStep::Close ? depth + 1 : depth, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, step == MaskStep::Open ? GL_INCR : step == MaskStep::Close ? GL_DECR : GL_KEEP);
}

/// Waits for the picture before the one that was just painted. Without a window to hold it back, a driver that draws
/// in software queues dozens of them, each with megabytes of its own.
void KeepPace() {
    static GLsync lastPicture = nullptr;
    const GLsync before = std::exchange(lastPicture, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    glFlush();
    if (!before) return;
    glClientWaitSync(before, 0, std::numeric_limits<int64_t>::max());
    glDeleteSync(before);
}

}  // namespace

Painter::Painter() : maskShader_(*Shader::Create("Mask", kMaskShader)) {
    fullQuad_.AddQuads({}, QuadOf({-1, -1, 2, 2}, {0, 0, 1, 1}), Matrix4::Identity());
    glGenVertexArrays(1, &vertexArray_);
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    DescribeAttribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
    DescribeAttribute(1, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    DescribeAttribute(2, 2, GL_FLOAT, offsetof(Vertex, uv));
    glDepthFunc(GL_LEQUAL);
}

Painter::Outcome Painter::Paint(const Batch& batch, GlTarget& screen) {
    outcome_ = {};
    Load(batch.List());
    for (const Batch::View& view : batch.Views()) {
        GlTarget& target = view.target ? view.target->Target() : screen;
        Clear(target, view.clear, view.background);
        for (const DrawList::Run& run : batch.List().Runs().subspan(view.firstRun, view.runCount)) {
            const bool showsItself = view.target && run.state.texture == view.target;
            if (!showsItself) Draw(run, view.worldToClip, target);
        }
    }
    if (!Window::IsOpen()) KeepPace();
    return outcome_;
}

void Painter::Copy(Ref<Texture> source, GlTarget& target, Ref<Material> material, int pass) {
    if (!UseProgram(Material::ShaderOf(material), pass, {material, source}, Matrix4::Identity())) return;
    Load(fullQuad_);
    target.Activate();
    for (const GLenum capability : {GL_BLEND, GL_DEPTH_TEST, GL_STENCIL_TEST}) glDisable(capability);
    Submit(fullQuad_.Runs().front());
}

void Painter::Load(const DrawList& list) {
    glBufferData(GL_ARRAY_BUFFER, std::ssize(std::as_bytes(list.Vertices())), list.Vertices().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::ssize(std::as_bytes(list.Indices())), list.Indices().data(),
                 GL_STREAM_DRAW);
}

void Painter::Clear(GlTarget& target, CameraClear clear, Color background) {
    depthIsInUse_ = clear == CameraClear::Nothing;
    if (clear == CameraClear::Color) target.Clear(background);
    if (clear == CameraClear::Depth) target.ClearDepth();
}

void Painter::Draw(const DrawList::Run& run, const Matrix4& worldToClip, GlTarget& target) {
    const DrawState& state = run.state;
    Shader& shader = state.maskStep == MaskStep::None ? Material::ShaderOf(state.material) : *maskShader_;
    if (!UseProgram(shader, shader.Source().passes.front(), state, worldToClip)) return;
    target.Activate();
    if (state.clip) SetClip(*state.clip, worldToClip, target);
    SetMask(state.maskStep, state.maskDepth);
    SetBlendAndDepth(shader.Source().blend);
    Submit(run);
}

bool Painter::UseProgram(Shader& shader, int pass, const DrawState& state, const Matrix4& worldToClip) {
    const GlProgram* program = shader.Program(pass, KeywordsOf(shader, state));
    if (!program) return false;
    program->Use(worldToClip, static_cast<float>(Time::GameSeconds()), shader.Detail());
    SetProperties(*program, state);
    outcome_.animated |= program->IsAnimated();
    return true;
}

void Painter::SetBlendAndDepth(Blend blend) {
    depthIsInUse_ |= blend == Blend::Solid;
    SetEnabled(GL_DEPTH_TEST, depthIsInUse_);
    glDepthMask(blend == Blend::Solid);
    SetEnabled(GL_BLEND, blend != Blend::Solid);
    switch (blend) {
        case Blend::Additive: glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE); break;
        case Blend::Multiply: glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE); break;
        default: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
    }
}

void Painter::Submit(const DrawList::Run& run) {
    glDrawElements(run.state.topology == Topology::Lines ? GL_LINES : GL_TRIANGLES,
                   static_cast<GLsizei>(run.indexCount), GL_UNSIGNED_INT, AsOffset(run.firstIndex * sizeof(uint32_t)));
    ++outcome_.drawCalls;
}
