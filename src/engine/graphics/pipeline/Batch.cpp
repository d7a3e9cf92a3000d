/*
 * Collects what each camera sees and records it as draw calls that can be painted or compared
 * later. `Add` gathers the visible drawables of one camera, sorts them, lets each one write to the
 * shared draw list, and stores a view with the range of runs that this produced. Views therefore
 * stay in the order of the `Add` calls, and their ranges follow each other in the list. The sort
 * order puts solid drawables first, which the painter relies on.
 */
#include "engine/graphics/pipeline/Batch.h"

#include <algorithm>
#include <cmath>

#include "base/Guard.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/pipeline/CrowdPage.h"
#include "engine/scene/SceneObject.h"

namespace {

/// True if the replacement applies to any of the drawable's materials. The painter skips the other materials.
bool IsReplaced(const Drawable& drawable, const Replacement& replacement) {
    // Drawables that are not renderers are left out of views with a replacement shader. An empty
    // `accepts` admits every renderer.
    const auto* const renderer = dynamic_cast<const Renderer*>(&drawable);
    if (!renderer || (replacement.accepts && !replacement.accepts(*renderer))) return false;
    for (size_t i = 0; i < renderer->MaterialCount(); ++i) {
        const Shader& own = Material::ShaderOf(renderer->SharedMaterial(i));
        if (replacement.shader->Source().ReplacementPassFor(own.Source(), replacement.tag)) return true;
    }
    return false;
}

}  // namespace

bool Batch::View::operator==(const View& other) const {
    return target == other.target && Identical(worldToClip, other.worldToClip) && clear == other.clear &&
           background == other.background && replacement == other.replacement &&
           makesDepthTexture == other.makesDepthTexture && multisampled == other.multisampled &&
           firstRun == other.firstRun && runCount == other.runCount;
}

void Batch::Clear() {
    CrowdPage::MakeRoom();
    list_.Clear();
    views_.clear();
}

void Batch::Add(const Camera& camera, int lastOrder) {
    const size_t firstRun = list_.Runs().size();
    CollectVisible(camera);
    for (const Entry& entry : visible_) {
        // Skips instead of stopping, because a solid drawable with a high sorting order comes
        // before blended ones with lower orders.
        if (entry.order.sortingOrder > lastOrder) continue;
        Guard([&] {
            if (entry.materialIndex)
                entry.drawable->DrawWithMaterial(*entry.materialIndex, camera, list_);
            else
                entry.drawable->Draw(camera, list_);
        });
    }
    // Keeps the next camera's draw calls from merging into this view's last run. Must come before
    // the runs are counted below.
    list_.EndRun();
    // `makesDepthTexture` copies depth values, and `multisampled` copies colours. Both copies support only the default
    // format, so each option is ignored if the target has a different format.
    const RenderFormat usual;
    const RenderFormat format = camera.targetTexture ? camera.targetTexture->PixelFormat() : usual;
    const bool makesDepthTexture = camera.makesDepthTexture && format.depthBits == usual.depthBits;
    // Needs a colour clear, because the painter draws such a view into a separate target that does
    // not contain the earlier picture.
    const bool multisampled =
        camera.multisampled && camera.clear == CameraClear::Color && format.channels == usual.channels;
    views_.push_back({camera.targetTexture, camera.WorldToClip(), camera.clear, camera.background,
                      camera.Owner().Position(), camera.replacement, makesDepthTexture, multisampled, firstRun,
                      list_.Runs().size() - firstRun});
}

void Batch::AddEnabledCameras() {
    for (const Ref<Camera>& camera : Camera::InDrawingOrder()) Add(*camera);
}

bool Batch::ComesBefore(const Entry& a, const Entry& b) {
    if (a.order.solid != b.order.solid) return a.order.solid;
    if (a.order.sortingOrder != b.order.sortingOrder) return a.order.sortingOrder < b.order.sortingOrder;
    // Solid drawables are sorted from near to far, so that the depth test skips hidden pixels.
    if (a.order.distance != b.order.distance) return (a.order.distance < b.order.distance) == a.order.solid;
    // Makes the order of equal distances repeatable, which `std::ranges::sort` does not guarantee
    // by itself.
    return std::tie(a.order.rank, a.materialIndex) < std::tie(b.order.rank, b.materialIndex);
}

void Batch::AddIfVisible(Drawable& drawable, const Camera& camera) {
    if (camera.replacement.shader && !IsReplaced(drawable, camera.replacement)) return;
    const std::optional<DrawOrder> order = drawable.OrderFor(camera);
    // NaN compares false with everything, which would break the strict ordering that sorting
    // requires.
    if (!order || std::isnan(order->distance)) return;
    // Limits the count to 255, so that the 8-bit index below can reach it and end the loop. A
    // drawable without materials adds nothing.
    const size_t materialCount = std::min<size_t>(drawable.MaterialCount(), std::numeric_limits<uint8_t>::max());
    if (materialCount == 1) return visible_.push_back({*order, &drawable});
    for (uint8_t materialIndex = 0; materialIndex < materialCount; ++materialIndex)
        visible_.push_back({drawable.OrderForMaterial(materialIndex, *order), &drawable, materialIndex});
}

void Batch::CollectVisible(const Camera& camera) {
    visible_.clear();
    // Each drawable has its own guard, so one that throws is left out without losing the others.
    for (Drawable* drawable : Drawable::AllRunning()) Guard([&] { AddIfVisible(*drawable, camera); });
    std::ranges::sort(visible_, [](const Entry& a, const Entry& b) { return ComesBefore(a, b); });
}
