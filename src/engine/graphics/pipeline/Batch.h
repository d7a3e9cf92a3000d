#pragma once

#include <limits>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/pipeline/DrawList.h"

/// The draw calls of one or more cameras, sorted and merged. Filling a batch needs no graphics context. `Clear` keeps
/// the allocated memory. Two equal batches draw the same picture unless a texture, a material, a detail limit or the
/// time has changed in between.
class Batch {
public:
    /// The settings of one camera, and the range of draw calls (`DrawList::Run`) that it draws.
    struct View {
        /// Empty for the screen.
        Ref<RenderTexture> target;
        Matrix4 worldToClip;
        CameraClear clear = CameraClear::Nothing;
        Color background;
        Vector3 eyePosition;
        Replacement replacement;
        bool makesDepthTexture = false;
        bool multisampled = false;
        size_t firstRun = 0;
        size_t runCount = 0;

        bool operator==(const View& other) const;
    };

    void Clear();
    /// Adds everything that the camera draws, except drawables with a sorting order above `lastOrder`. If a drawable
    /// throws, logs the error and continues with the next one.
    void Add(const Camera& camera, int lastOrder = std::numeric_limits<int>::max());
    void AddEnabledCameras();

    const DrawList& List() const { return list_; }
    std::span<const View> Views() const { return views_; }

    bool operator==(const Batch& other) const { return views_ == other.views_ && list_ == other.list_; }

private:
    struct Entry {
        DrawOrder order;
        Drawable* drawable;
        /// Empty for a drawable with a single material.
        std::optional<uint8_t> materialIndex;
    };

    static bool ComesBefore(const Entry& a, const Entry& b);
    void AddIfVisible(Drawable& drawable, const Camera& camera);
    void CollectVisible(const Camera& camera);

    DrawList list_;
    std::vector<View> views_;
    /// Reused by `Add` to avoid allocations.
    std::vector<Entry> visible_;
};
