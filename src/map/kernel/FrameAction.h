#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "map/geometry/Numbers.h"

namespace Qelt::Map {

enum class FrameActionType {
    AddTileObject,
    RemoveTileObject,
    UpdateTileObject,
    UpdateTileObjects,
    CheckDecorationObjectOverlap,
    SetGridObjectVisibility,
    ShowFrontTile,
    HideFrontTile,
    UpdateFrontLayerViewport,
    SetObjectActive
};

/// Work that can be spread over frames. Each call of `Do` runs one step. The first step is `DoImpl`, which may add
/// children. The next steps are the steps of the children, one child after the other.
class FrameAction {
public:
    static constexpr int64_t MakeKeyHelper(int id, FrameActionType type) {
        return Utils::MakeInt64Key(id, static_cast<int>(type));
    }
    /// `number` is a LOD or a time stamp. It must be from 0 to 65535.
    static constexpr int64_t MakeKeyHelper(int id, int number, FrameActionType type) {
        return MakeKeyHelper(id, type) | int64_t{number} << 16;
    }

    /// `owner` is the object that the action works on. The action must be removed from its queue before the owner is
    /// destroyed.
    FrameAction(FrameActionType type, int64_t key, const void* owner) : key_(key), owner_(owner), type_(type) {}
    virtual ~FrameAction() = default;

    /// The time stamp at which the action last finished. Only set if `keepAlive` is true.
    int64_t executeTimeStamp = -1;
    /// Allows the action to run again in the frame in which it finished. Not needed for a new action.
    void InitAction() { executeTimeStamp = -1; }

    FrameActionType type() const { return type_; }
    /// The key by which a queue finds the action.
    int64_t key() const { return key_; }
    const void* owner() const { return owner_; }
    virtual std::string_view name() const = 0;
    virtual std::string debugInfo() const { return {}; }
    /// A disabled action finishes without running its remaining children.
    virtual bool isEnabled() const { return true; }
    /// If true, a finished action stays in the queue and starts again in a later frame.
    virtual bool keepAlive() const { return false; }

    const std::vector<std::unique_ptr<FrameAction>>& childActions() const { return childActions_; }
    void AddChildAction(std::unique_ptr<FrameAction> action) { childActions_.push_back(std::move(action)); }
    void AddChildActions(std::vector<std::unique_ptr<FrameAction>> actions);

    /// Runs one step. Returns true if the action has finished.
    bool Do();
    /// Runs all steps now, without a queue.
    void RunToEnd();
    /// True if `DoImpl` has run and not all children have finished.
    bool IsRunning() const { return nextChild_ >= 0 && nextChild_ < std::ssize(childActions_); }

protected:
    virtual void DoImpl() = 0;
    /// Called before a finished action starts again. Not called if the action has no children.
    virtual void OnFinish() {}

private:
    std::vector<std::unique_ptr<FrameAction>> childActions_;
    int64_t key_;
    const void* owner_;
    FrameActionType type_;
    int nextChild_ = -1;
};

}  // namespace Qelt::Map
