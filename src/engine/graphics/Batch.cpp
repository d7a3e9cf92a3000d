/*
 * Collects the draws of cameras without painting them. Each `Add` sorts what one camera shows,
 * lets it draw into the shared list, and stores a view that names its own range of runs there.
 * `Clear` empties the batch for the next frame.
 */
#include "engine/graphics/Batch.h"

#include <algorithm>
#include <cmath>

#include "base/Guard.h"
#include "engine/graphics/CrowdPage.h"

bool Batch::View::operator==(const View& other) const {
    return target == other.target && Identical(worldToClip, other.worldToClip) && clear == other.clear &&
           background == other.background && firstRun == other.firstRun && runCount == other.runCount;
}

void Batch::Clear() {
    // Replacing the page voids the coordinates that sprites hold, so it happens before gathering
    // begins and not between two cameras.
    CrowdPage::MakeRoom();
    list_.Clear();
    views_.clear();
}

void Batch::Add(const Camera& camera, int lastOrder) {
    const size_t firstRun = list_.Runs().size();
    SortVisible(camera);
    for (const Entry& entry : visible_) {
        if (entry.order.sortingOrder <= lastOrder) Guard([&] { entry.drawable->Draw(camera, list_); });
    }
    list_.EndRun();
    // If the list had 3 runs before this camera and has 5 now, `firstRun` is 3 and the count is 2.
    views_.push_back({camera.targetTexture, camera.WorldToClip(), camera.clear, camera.background, firstRun,
                      list_.Runs().size() - firstRun});
}

void Batch::AddEnabledCameras() {
    for (const Ref<Camera>& camera : Camera::InDrawingOrder()) Add(*camera);
}

bool Batch::ComesBefore(const Entry& a, const Entry& b) {
    if (a.order.solid != b.order.solid) return a.order.solid;
    if (a.order.sortingOrder != b.order.sortingOrder) return a.order.sortingOrder < b.order.sortingOrder;
    if (a.order.distance != b.order.distance) return a.order.distance > b.order.distance;
    // The sort does not keep the order of equal entries, so the rank settles ties.
    return a.order.rank < b.order.rank;
}

void Batch::SortVisible(const Camera& camera) {
    visible_.clear();
    for (Drawable* drawable : Drawable::AllRunning()) {
        Guard([&] {
            const std::optional<DrawOrder> order = drawable->OrderFor(camera);
            // NaN compares false with everything, which would break the consistent order that the
            // sort requires.
            if (order && !std::isnan(order->distance)) visible_.push_back({*order, drawable});
        });
    }
    std::ranges::sort(visible_, [](const Entry& a, const Entry& b) { return ComesBefore(a, b); });
}
