/*
 * Moves a component through its stages and calls the matching callbacks under `Guard`.
 * `UpdateRunning` compares the wanted state with `running_` and acts only on a difference, so
 * repeated calls are harmless.
 */
#include "engine/scene/Component.h"

#include "base/Guard.h"
#include "engine/content/ContentReader.h"
#include "engine/scene/FrameCalls.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Scheduler.h"

void Component::SetEnabled(bool enabled) {
    enabled_ = enabled;
    UpdateRunning();
}

TaskHandle Component::StartTask(Task task) { return Scheduler::Start(std::move(task), this); }

void Component::StopAllTasks() { Scheduler::StopAllOf(this); }

bool Component::CallOperation(std::string_view name, const Json& argument) {
    if (!type_->fields().HasOperation(name)) return false;
    ContentReader reader(owner_->Path());
    reader.SetOrigin(owner_);
    Guard([&] { type_->fields().Call(this, name, argument, reader); });
    return true;
}

void Component::CreateIfDue() {
    if (stage_ != Stage::New || !owner_->ActiveInHierarchy()) return;
    stage_ = Stage::Creating;
    Guard([this] { WhenCreated(); });
    // `WhenCreated` may have destroyed the component, and then the stage must stay `Destroyed`.
    if (stage_ == Stage::Creating) stage_ = Stage::Created;
}

void Component::UpdateRunning() {
    const bool shouldRun = stage_ == Stage::Created && enabled_ && owner_->ActiveInHierarchy();
    if (shouldRun == running_) return;
    // Changed before the callbacks, so a `SetEnabled(false)` inside `WhenEnabled` is noticed as a
    // change.
    running_ = shouldRun;
    owner_->MarkStructureChanged();
    if (running_) {
        FrameCalls::Add(*this);
        Guard([this] { WhenEnabled(); });
    } else {
        FrameCalls::Remove(*this);
        Guard([this] { WhenDisabled(); });
    }
}

void Component::NotifyDestroyed() {
    // With the stage already `Destroyed`, `UpdateRunning` stops a running component, so
    // `WhenDisabled` comes before `WhenDestroyed`.
    const Stage before = std::exchange(stage_, Stage::Destroyed);
    UpdateRunning();
    if (before == Stage::Creating || before == Stage::Created) Guard([this] { WhenDestroyed(); });
}

void Component::TearDown() {
    if (stage_ == Stage::Destroyed) return;
    NotifyDestroyed();
    if (IsAlive()) owner_->RemoveComponent(*this);
}
