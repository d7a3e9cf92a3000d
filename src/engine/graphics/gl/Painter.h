#pragma once

#include "engine/graphics/gl/GlProgram.h"
#include "engine/graphics/gl/GlTarget.h"
#include "engine/graphics/pipeline/PaintPlan.h"

/// Draws a `Batch` of sorted draw calls with OpenGL. The only painter is never destroyed, so it does not delete its
/// OpenGL objects.
class Painter {
public:
    struct Outcome {
        int drawCalls = 0;
        /// True if a shader read the time.
        bool animated = false;
    };

    Painter();

    /// Draws the parts in `plan`. Views of the batch that have no target texture are drawn into `screen`.
    Outcome Paint(const Batch& batch, const PaintPlan& plan, GlTarget& screen);
    /// Replaces the content of `target` with `source`, drawn with the given pass of the material's shader.
    void Copy(Ref<Texture> source, GlTarget& target, Ref<Material> material, int pass);

private:
    void Load(const DrawList& list);
    void Clear(const Batch::View& view, const GlTarget& target);
    void PaintView(const Batch::View& view, std::span<const DrawList::Run> runs, GlTarget& target);
    GlTarget& MultisampledLike(const GlTarget& target);
    void PublishDepthOf(const GlTarget& target);
    void Draw(const DrawList::Run& run, const Replacement& replacement, GlTarget& target);
    bool UseProgram(Shader& shader, int pass, const DrawState& state);
    void SetBlendAndDepth(Blend blend);
    void Submit(const DrawList::Run& run, uint32_t firstIndex);

    unsigned vertexArray_ = 0;
    unsigned vertexBuffer_ = 0;
    unsigned normalBuffer_ = 0;
    unsigned indexBuffer_ = 0;
    Ref<Shader> maskShader_;
    DrawList fullQuad_;
    std::optional<GlTarget> multisampled_;
    Ref<RenderTexture> depthTexture_;
    GlProgram::ViewUniforms viewUniforms_;
    /// The parts of the current view that must be painted.
    std::span<const PaintPlan::Part> parts_;
    Outcome outcome_;
    /// False if the view has cleared the depth and has not drawn anything solid yet. The depth test would then always
    /// succeed, and software renderers are faster without it.
    bool depthIsInUse_ = false;
};
