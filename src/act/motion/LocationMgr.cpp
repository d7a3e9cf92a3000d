/*
 * Keeps one global list of running controllers and advances them in the order in which they were
 * added. A new move or rotation first sets a running controller of the same class and object to
 * null, then goes to the end of the list. The update skips null entries and erases them after its
 * loop, so end handlers can add and replace controllers while it runs.
 */
#include "act/motion/LocationMgr.h"

#include <algorithm>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Time.h"

namespace {

/// A replaced controller becomes null instead of being erased, because the list may be iterated at that time.
Immortal<std::vector<LocationMgr::Controller>> gRunningControllers;

}  // namespace

LocationMgr::Controller LocationMgr::Move(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler) {
    return AddController(std::make_shared<MoveController>(transform, to, time, std::move(endHandler)));
}

LocationMgr::Controller LocationMgr::MoveTargetPosition(Ref<SceneObject> transform, Vector3 to, float time,
                                                        Callback<> endHandler) {
    return AddController(std::make_shared<MoveRootPositionController>(transform, to, time, std::move(endHandler)));
}

LocationMgr::Controller LocationMgr::ScaleTo(Ref<SceneObject> transform, Vector3 to, float time) {
    // Bypasses `AddController`, so older scale controllers of the object keep running. The newest
    // one is last in the list, so it writes its scale after them in each update.
    return gRunningControllers->emplace_back(std::make_shared<ScaleController>(transform, to, time));
}

LocationMgr::Controller LocationMgr::LookRotation(Ref<SceneObject> transform, Vector3 direction, float time) {
    const Vector3 forward = direction.Normalized();
    if (!transform || forward == Vector3::Zero()) return nullptr;
    return AddController(std::make_shared<RotationController>(transform, Quaternion::LookRotation(forward), time));
}

LocationMgr::Controller LocationMgr::LookAt(Ref<SceneObject> transform, Vector3 point, float time) {
    return transform ? LookRotation(transform, point - transform->Position(), time) : nullptr;
}

void LocationMgr::Update() {
    std::vector<Controller>& running = *gRunningControllers;
    // The count is fixed before the loop, so controllers added by an end handler wait for the next
    // call. The loop uses an index because adding to the vector can invalidate iterators.
    for (size_t index = 0, count = running.size(); index < count; ++index) {
        // This copy keeps the controller alive if its own end handler replaces it in the list.
        const Controller controller = running[index];
        if (!controller) continue;
        Guard([&] { controller->Update(Time::Delta()); });
        if (controller->IsFinished()) running[index] = nullptr;
    }
    std::erase(running, nullptr);
}

LocationMgr::Controller LocationMgr::AddController(Controller controller) {
    if (const Controller replaced = FindIdenticalController(*controller))
        std::ranges::replace(*gRunningControllers, replaced, Controller());
    return gRunningControllers->emplace_back(std::move(controller));
}

LocationMgr::Controller LocationMgr::FindIdenticalController(const LocationController& controller) {
    for (const Controller& running : *gRunningControllers) {
        const LocationController* other = running.get();
        // Compares the exact classes, so a derived controller does not match its base class.
        if (other && other->bindTransform() == controller.bindTransform() && typeid(*other) == typeid(controller))
            return running;
    }
    return nullptr;
}
