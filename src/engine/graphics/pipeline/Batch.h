#pragma once

#include <limits>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/pipeline/DrawList.h"

/// Everything that some cameras see, sorted and joined into draw calls. Filling it needs no graphics context and,
/// once it has grown to its size, no allocation. Two equal batches give the same picture, as long as no texture or
/// material has changed in between.
class Batch {
public:
    /// One camera's share of the runs.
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
    /// A drawable that throws is logged, and the others are drawn. What sorts after `lastOrder` is left out.
    void Add(const Camera& camera, int lastOrder = std::numeric_limits<int>::max());
    void AddEnabledCameras();

    const DrawList& List() const { return list_; }
    std::span<const View> Views() const { return views_; }

    bool operator==(const Batch& other) const { return views_ == other.views_ && list_ == other.list_; }

private:
    struct Entry {
        DrawOrder order;
        Drawable* drawable;
        /// Nothing for a drawable with a single coat.
        std::optional<uint8_t> coat;
    };

    static bool ComesBefore(const Entry& a, const Entry& b);
    void Consider(Drawable& drawable, const Camera& camera);
    void SortVisible(const Camera& camera);

    DrawList list_;
    std::vector<View> views_;
    /// Scratch, valid only while a camera is being added.
    std::vector<Entry> visible_;
};
