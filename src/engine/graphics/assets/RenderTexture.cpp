#include "engine/graphics/assets/RenderTexture.h"

#include <algorithm>

#include "base/Immortal.h"
#include "engine/graphics/gl/GlTarget.h"

namespace {

/// The maximum number of unused textures in the pool. If there are more, the oldest one is destroyed. Without a limit,
/// resizing a window would add a texture in every frame.
constexpr size_t kMaxIdle = 4;

Immortal<std::vector<Ref<RenderTexture>>> gIdleTextures;

int ValidSide(int pixels) { return std::clamp(pixels, 1, Picture::kMaxSide); }

}  // namespace

Ref<RenderTexture> RenderTexture::Create(std::string name, int width, int height, RenderFormat format) {
    const Ref<RenderTexture> texture = Asset::Create<RenderTexture>(width, height, format);
    texture->SetName(std::move(name));
    return texture;
}

Ref<RenderTexture> RenderTexture::FromPool(int width, int height, RenderFormat format) {
    auto& idle = *gIdleTextures;
    const auto found = std::ranges::find_if(idle, [&](const Ref<RenderTexture>& texture) {
        return texture && texture->Width() == ValidSide(width) && texture->Height() == ValidSide(height) &&
               texture->format_ == format;
    });
    if (found == idle.end()) return Create("Temporary", width, height, format);
    const Ref<RenderTexture> texture = *found;
    idle.erase(found);
    return texture;
}

void RenderTexture::ReturnToPool(Ref<RenderTexture> texture) {
    auto& idle = *gIdleTextures;
    if (!texture || std::ranges::count(idle, texture) > 0) return;
    idle.push_back(texture);
    if (idle.size() <= kMaxIdle) return;
    Destroy(idle.front());
    idle.erase(idle.begin());
}

RenderTexture::RenderTexture(int width, int height, RenderFormat format)
    : Texture(ValidSide(width), ValidSide(height)), format_(format) {
    // Depths must not be interpolated: between a near and a far surface, the result would be a depth where nothing is.
    if (format.channels == RenderFormat::Channels::None) SetFilter(TextureFilter::Nearest);
}

RenderTexture::~RenderTexture() = default;

GlTarget& RenderTexture::Target() {
    if (!target_) target_ = std::make_unique<GlTarget>(Width(), Height(), format_);
    return *target_;
}

GlTexture& RenderTexture::Upload() { return Target().Sampled(); }
