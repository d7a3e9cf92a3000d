/*
 * Turns the views of a batch into OpenGL calls. `Paint` uploads the vertices and indices of all
 * views at once, then takes the views in order: it clears the planned parts, draws the solid runs,
 * publishes their depth if asked, and draws the rest. For each run, `Draw` chooses a shader and
 * pass, sets the stencil, blend and depth state, and submits the run once for each part that it
 * touches. The uniforms, the parts and the depth flag of the current view are members, so they
 * must be set before `Draw` runs. `Load` and `Submit` rely on the buffer bindings that the
 * constructor leaves behind.
 */
#include "engine/graphics/gl/Painter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <limits>
#include <ranges>
#include <utility>

#include "engine/loop/Time.h"
#include "engine/platform/Window.h"

namespace {

// A discarded pixel does not reach the stencil operation, so a mask covers just the pixels where
// the texture's alpha is at least 0.5. With premultiplied blending, the zero result leaves the
// colours as they were: 0 + old * (1 - 0).
constexpr std::string_view kMaskShader = R"(
vec4 Shade() {
    if (Texel(uv).a < 0.5) discard;
    return vec4(0.0);
})";

// Follows the attributes 0 to 2 (position, colour, uv) that the constructor describes. Normals
// have their own buffer, because many lists have none.
constexpr GLuint kNormalAttribute = 3;
/// This stencil bit marks pixels painted by a shader with `paintsOnce`. The lower bits count masks.
constexpr GLuint kPaintedBit = 0x80;

// While a buffer is bound, OpenGL reads its pointer arguments as byte offsets into that buffer.
const void* AsOffset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

void SetEnabled(GLenum capability, bool enabled) {
    if (enabled)
        glEnable(capability);
    else
        glDisable(capability);
}

// Reads from the buffer that is bound to `GL_ARRAY_BUFFER` at the time of the call. Types other
// than floats are normalized, so a colour byte of 255 reaches the shader as 1.0.
void DescribeAttribute(GLuint index, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, count, type, type != GL_FLOAT, sizeof(Vertex), AsOffset(offset));
}

// A texture in the draw state takes precedence over the material's, but only for the main texture.
// Properties without any texture get a white one, which leaves colours unchanged when a shader
// multiplies by it.
void BindTexture(const GlProgram::Property& property, const DrawState& state, int unit) {
    const bool isGiven = state.texture && property.name == Material::kMainTexture;
    const Ref<Texture> texture = isGiven ? state.texture : state.Resolve(&Material::GetTexture, property.name);
    // Must come before `Bind`, which binds to the active unit.
    glActiveTexture(GL_TEXTURE0 + unit);
    (texture ? texture : Texture::White())->Bind();
    glUniform1i(property.location, unit);
}

// `given` may be null or have a different length than the shader's array. OpenGL reads as many
// values as it is told to, so the entries are copied and resized to `property.length` first. This
// cuts surplus entries and fills up missing ones.
void SetArray(const GlProgram::Property& property, const std::vector<Vector4>* given) {
    using enum GlProgram::Property::Kind;
    if (!given && property.kind == Matrix) return glUniformMatrix4fv(property.location, 1, GL_FALSE, Matrix4().Data());
    std::vector<Vector4> entries = given ? *given : std::vector<Vector4>();
    entries.resize(property.length);
    if (property.kind == Matrix) return glUniformMatrix4fv(property.location, 1, GL_FALSE, &entries[0].x);
    if (property.kind == Vectors) return glUniform4fv(property.location, property.length, &entries[0].x);
    // An array of plain numbers takes only the x of each entry: (1, 2, 3, 4) and (5, 6, 7, 8)
    // become 1 and 5.
    std::vector<float> floats;
    for (const Vector4 entry : entries) floats.push_back(entry.x);
    glUniform1fv(property.location, property.length, floats.data());
}

// The call must match the type declared in the shader, or OpenGL rejects it and the uniform keeps
// its old value. Integers are stored as floats in materials and rounded here, so 2.9 becomes 3.
void SetValue(const GlProgram::Property& property, Vector4 value) {
    if (property.kind == GlProgram::Property::Kind::Integer)
        return glUniform1i(property.location, Maths::RoundToInt(value.x));
    switch (property.length) {
        case 1: return glUniform1f(property.location, value.x);
        case 2: return glUniform2f(property.location, value.x, value.y);
        case 3: return glUniform3f(property.location, value.x, value.y, value.z);
        default: return glUniform4f(property.location, value.x, value.y, value.z, value.w);
    }
}

void SetProperties(const GlProgram& program, const DrawState& state) {
    using Kind = GlProgram::Property::Kind;
    // Counts only textures, so a texture, a number and another texture use the units 0 and 1.
    int unit = 0;
    for (const GlProgram::Property& property : program.Properties()) {
        if (property.kind == Kind::Texture) {
            BindTexture(property, state, unit++);
        } else if (property.kind == Kind::Integer || property.kind == Kind::Numbers) {
            SetValue(property, state.Resolve(&Material::FindValue, property.name).value_or(property.initial));
        } else {
            SetArray(property, state.Resolve(&Material::FindArray, property.name));
        }
    }
}

// Bit i is set if the shader's keyword i is on: the first and third keywords give 0b101. A shader
// can have at most 32 keywords, because a wider shift would be undefined.
uint32_t KeywordsOf(const Shader& shader, const DrawState& state) {
    uint32_t keywords = 0;
    for (size_t i = 0; i < shader.Source().keywords.size(); ++i) {
        keywords |= uint32_t{state.Resolve(&Material::IsKeywordOn, shader.Source().keywords[i])} << i;
    }
    return keywords;
}

Vector2 SizeOf(const GlTarget& target) {
    return {static_cast<float>(target.Width()), static_cast<float>(target.Height())};
}

/// Converts a clipping rectangle from world units to pixels.
Rect PixelsIn(const Rect& clip, const Matrix4& worldToClip, const GlTarget& target) {
    // Maps -1..1 to 0..1 and then to pixels: on a target 800 pixels wide, x = -0.5 becomes 0.25
    // and then 200. Corners outside the target move to its edge. Rounding each corner, not the
    // size, lets neighbouring rectangles meet without a gap.
    const auto toPixels = [&](Vector2 corner) {
        const Vector2 size = SizeOf(target);
        const Vector2 viewport = (worldToClip.ProjectPoint(Vector3::FromXY(corner)).XY() + Vector2{1, 1}) / 2;
        const Vector2 pixel = Max(Vector2{}, Min(size, Scale(viewport, size)));
        return Vector2{std::nearbyint(pixel.x), std::nearbyint(pixel.y)};
    };
    const Vector2 low = toPixels(clip.Min());
    // The outer `Max` yields an empty rectangle instead of a negative size if the projection swaps
    // the corners.
    return Rect::FromMinMax(low, Max(low, toPixels(clip.Max())));
}

/// A pixel's stencil value is the number of open masks that cover it.
void SetMask(MaskStep step, int depth) {
    // Disabling the test also stops stencil writes, so the test must be on for opening the first
    // mask, when `depth` is still 0.
    SetEnabled(GL_STENCIL_TEST, step != MaskStep::None || depth > 0);
    // Opening and closing a mask both pass the depth outside it. With `depth` 0, opening raises
    // the covered pixels from 0 to 1, and closing finds them by comparing with 1 and lowers them
    // to 0. The comparison ignores `kPaintedBit`.
    glStencilFunc(GL_EQUAL, step == MaskStep::Close ? depth + 1 : depth, kPaintedBit - 1);
    glStencilOp(GL_KEEP, GL_KEEP, step == MaskStep::Open ? GL_INCR : step == MaskStep::Close ? GL_DECR : GL_KEEP);
}

/// Draws only pixels that are inside all open masks and do not have `kPaintedBit`. Sets this bit for each drawn pixel.
/// The lower bits do not change, because they count the open masks.
void AllowOnePainting(int maskDepth) {
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, maskDepth, ~0U);
    // `GL_INVERT` flips all bits, but the write mask below lets only `kPaintedBit` change. At mask
    // depth 2, a pixel goes from 0x02 to 0x82, and then fails the comparison with 2.
    glStencilOp(GL_KEEP, GL_KEEP, GL_INVERT);
    glStencilMask(kPaintedBit);
}

bool IsSolid(const DrawList::Run& run) { return Material::ShaderOf(run.state.material).Source().blend == Blend::Solid; }

/// Waits until the previous picture is finished. If there is no window, nothing else limits the queue, and software
/// drivers would queue dozens of pictures, each with megabytes of buffers.
void LimitQueuedFrames() {
    // Kept between calls, so each call waits for the fence of the call before. One picture can
    // thus be in progress while the next one is prepared.
    static GLsync lastPicture = nullptr;
    const GLsync before = std::exchange(lastPicture, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    // Sends the new fence to the driver. The next call waits without `GL_SYNC_FLUSH_COMMANDS_BIT`,
    // so an unsent fence might never be signalled.
    glFlush();
    if (!before) return;
    glClientWaitSync(before, 0, std::numeric_limits<int64_t>::max());
    glDeleteSync(before);
}

}  // namespace

Painter::Painter() : maskShader_(*Shader::Create("Mask", kMaskShader)) {
    // Covers the whole target in clip coordinates, so `Copy` needs no camera matrix.
    fullQuad_.AddQuads({}, QuadOf({-1, -1, 2, 2}, {0, 0, 1, 1}), Matrix4::Identity());
    glGenVertexArrays(1, &vertexArray_);
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &normalBuffer_);
    glGenBuffers(1, &indexBuffer_);
    // Must be bound first, because it records the attribute pointers and the index buffer that
    // follow.
    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, normalBuffer_);
    glVertexAttribPointer(kNormalAttribute, 3, GL_FLOAT, GL_FALSE, sizeof(Vector3), nullptr);
    // Stays bound from here on. `Load` uploads vertices to whatever is bound to `GL_ARRAY_BUFFER`.
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    DescribeAttribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
    DescribeAttribute(1, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    DescribeAttribute(2, 2, GL_FLOAT, offsetof(Vertex, uv));
    glDepthFunc(GL_LEQUAL);
}

Painter::Outcome Painter::Paint(const Batch& batch, const PaintPlan& plan, GlTarget& screen) {
    outcome_ = {};
    Load(batch.List());
    for (size_t index = 0; const Batch::View& view : batch.Views()) {
        // The index also advances for views that are skipped below, because the plan counts all
        // views of the batch. A view without parts is not even cleared and keeps its earlier
        // picture.
        parts_ = plan.PartsOf(index++);
        if (parts_.empty()) continue;
        const auto runs = batch.List().Runs().subspan(view.firstRun, view.runCount);
        GlTarget& target = view.target ? view.target->Target() : screen;
        PaintView(view, runs, view.multisampled ? MultisampledLike(target) : target);
        if (view.multisampled) multisampled_->CopyColorsTo(target);
    }
    if (!Window::IsOpen()) LimitQueuedFrames();
    return outcome_;
}

void Painter::Copy(Ref<Texture> source, GlTarget& target, Ref<Material> material, int pass) {
    // Leaves the camera's uniforms at their defaults. If the shader has no usable program for this
    // pass, the target stays unchanged.
    viewUniforms_ = {.targetSize = SizeOf(target)};
    if (!UseProgram(Material::ShaderOf(material), pass, {material, source})) return;
    // Replaces the buffers of the last list. This does no harm between calls of `Paint`, which
    // loads its own list each time.
    Load(fullQuad_);
    target.Activate();
    for (const GLenum capability : {GL_BLEND, GL_DEPTH_TEST, GL_STENCIL_TEST}) glDisable(capability);
    Submit(fullQuad_.Runs().front(), 0);
}

void Painter::Load(const DrawList& list) {
    if (list.Normals().empty()) {
        glDisableVertexAttribArray(kNormalAttribute);
        // With the array disabled, every vertex reads this constant normal.
        glVertexAttrib3f(kNormalAttribute, 0, 0, 0);
    } else {
        glEnableVertexAttribArray(kNormalAttribute);
        glBindBuffer(GL_ARRAY_BUFFER, normalBuffer_);
        glBufferData(GL_ARRAY_BUFFER, std::ssize(std::as_bytes(list.Normals())), list.Normals().data(), GL_STREAM_DRAW);
        // Without this, the upload below would overwrite the normals.
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    }
    glBufferData(GL_ARRAY_BUFFER, std::ssize(std::as_bytes(list.Vertices())), list.Vertices().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::ssize(std::as_bytes(list.Indices())), list.Indices().data(),
                 GL_STREAM_DRAW);
}

void Painter::Clear(const Batch::View& view, const GlTarget& target) {
    // Depth values from an earlier view may still hide something, so the test is needed from the
    // first run on.
    depthIsInUse_ = view.clear == CameraClear::Nothing;
    for (const auto& [area, firstIndex] : parts_) {
        if (view.clear == CameraClear::Color) target.Clear(view.background, area);
        if (view.clear == CameraClear::Depth) target.ClearDepth(area);
    }
}

void Painter::PaintView(const Batch::View& view, std::span<const DrawList::Run> runs, GlTarget& target) {
    const auto draw = [&](const DrawList::Run& run) {
        // OpenGL leaves the result undefined if a shader samples the texture that is being drawn
        // into.
        const bool showsItself = view.target && run.state.texture == view.target;
        if (!showsItself) Draw(run, view.replacement, target);
    };
    viewUniforms_ = {view.worldToClip, view.eyePosition, SizeOf(target)};
    Clear(view, target);
    // Relies on the order of the batch, which puts solid drawables first. The depth is copied
    // between the two groups, so that blended shaders can read the depth of everything solid.
    const auto afterSolid = std::ranges::find_if_not(runs, IsSolid);
    std::for_each(runs.begin(), afterSolid, draw);
    if (view.makesDepthTexture) PublishDepthOf(target);
    std::for_each(afterSolid, runs.end(), draw);
}

// Views with targets of equal size share this target, so it still holds the picture of another
// view until it is cleared. A different size replaces it.
GlTarget& Painter::MultisampledLike(const GlTarget& target) {
    if (!multisampled_ || multisampled_->Width() != target.Width() || multisampled_->Height() != target.Height())
        multisampled_.emplace(target.Width(), target.Height(), GlTarget::Multisampled());
    return *multisampled_;
}

void Painter::PublishDepthOf(const GlTarget& target) {
    if (!depthTexture_ || depthTexture_->Width() != target.Width() || depthTexture_->Height() != target.Height()) {
        RenderTexture::ReturnToPool(depthTexture_);
        depthTexture_ = RenderTexture::FromPool(target.Width(), target.Height(), RenderFormat::DepthOnly());
    }
    target.CopyDepthTo(depthTexture_->Target());
    Material::Globals().SetTexture(Camera::kDepthTexture, depthTexture_);
}

void Painter::Draw(const DrawList::Run& run, const Replacement& replacement, GlTarget& target) {
    const DrawState& state = run.state;
    Shader& own = state.maskStep == MaskStep::None ? Material::ShaderOf(state.material) : *maskShader_;
    Shader& shader = replacement.shader ? *replacement.shader : own;
    // An empty pass means that the replacement does not apply to this shader, and the run is
    // skipped.
    const std::optional<int> pass = replacement.shader
                                        ? shader.Source().ReplacementPassFor(own.Source(), replacement.tag)
                                        : own.Source().passes.front();
    const Rect clip = state.clip ? PixelsIn(*state.clip, viewUniforms_.worldToClip, target) : target.Area();
    // A part needs only the indices from `firstIndex` on. A run with the indices 60 to 89 is
    // skipped for a part that starts at 90, but drawn for one that starts at 72.
    const auto showsIn = [&](const PaintPlan::Part& part) {
        return part.firstIndex < run.firstIndex + run.indexCount && part.area.Overlaps(clip);
    };
    // `UseProgram` comes last, so that a run outside all parts neither costs state changes nor
    // marks the picture as animated.
    if (!pass || std::ranges::none_of(parts_, showsIn) || !UseProgram(shader, *pass, state)) return;
    target.Activate();
    if (shader.Source().paintsOnce)
        AllowOnePainting(state.maskDepth);
    else
        SetMask(state.maskStep, state.maskDepth);
    SetBlendAndDepth(shader.Source().blend);
    for (const PaintPlan::Part& part : parts_ | std::views::filter(showsIn)) {
        target.ClipTo(part.area.Intersection(clip));
        Submit(run, part.firstIndex);
    }
}

bool Painter::UseProgram(Shader& shader, int pass, const DrawState& state) {
    const GlProgram* program = shader.Program(pass, KeywordsOf(shader, state));
    if (!program) return false;
    program->Use(viewUniforms_, static_cast<float>(Time::GameSeconds()), shader.Detail());
    // Must follow `Use`, because `glUniform` calls write to the current program.
    SetProperties(*program, state);
    outcome_.animated |= program->IsAnimated();
    return true;
}

void Painter::SetBlendAndDepth(Blend blend) {
    // Set before the test is enabled, because OpenGL writes no depth while the test is off. From
    // the first solid run on, the test stays on for the rest of the view.
    depthIsInUse_ |= blend == Blend::Solid;
    SetEnabled(GL_DEPTH_TEST, depthIsInUse_);
    glDepthMask(blend == Blend::Solid);
    SetEnabled(GL_BLEND, blend != Blend::Solid);
    switch (blend) {
        // Colours are premultiplied, so the source is not multiplied by its alpha again. Additive
        // and multiplying shaders keep the alpha of the target. Multiplying 0.8 by an opaque 0.5
        // gives 0.4, and a fully transparent source leaves 0.8.
        case Blend::Additive: glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE); break;
        case Blend::Multiply: glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE); break;
        default: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
    }
}

void Painter::Submit(const DrawList::Run& run, uint32_t firstIndex) {
    // Starts at the later of the two: for a run with the indices 60 to 89 and a part from 72,
    // draws 18 indices from byte 288. `firstIndex` must be below the run's end, or the unsigned
    // count would wrap around. `Draw` ensures this.
    const uint32_t first = std::max(run.firstIndex, firstIndex);
    glDrawElements(run.state.topology == Topology::Lines ? GL_LINES : GL_TRIANGLES,
                   static_cast<GLsizei>(run.firstIndex + run.indexCount - first), GL_UNSIGNED_INT,
                   AsOffset(first * sizeof(uint32_t)));
    ++outcome_.drawCalls;
}
