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

/// Work that can be spread over frames. Each `Do` is one step: first the action's own `DoImpl`, which may add
/// children, then the steps of each child in turn.
class FrameAction {
public:
    static constexpr int64_t MakeKeyHelper(int id, FrameActionType type) {
        return Utils::MakeInt64Key(id, static_cast<int>(type));
    }
    /// `number` is a LOD or a time stamp, below 65536.
    static constexpr int64_t MakeKeyHelper(int id, int number, FrameActionType type) {
        return MakeKeyHelper(id, type) | int64_t{number} << 16;
    }

    /// `owner` is what the action works on, which takes its actions out of the queues before it ends.
    FrameAction(FrameActionType type, int64_t key, const void* owner) : key_(key), owner_(owner), type_(type) {}
    virtual ~FrameAction() = default;

    /// The scheduler's stamp of the frame in which a kept-alive action last came to its end.
    int64_t executeTimeStamp = -1;
    /// Lets the action run again in the frame in which it has come to its end. A new one needs no such call.
    void InitAction() { executeTimeStamp = -1; }

    FrameActionType type() const { return type_; }
    /// By which the action is found in its queue.
    int64_t key() const { return key_; }
    const void* owner() const { return owner_; }
    virtual std::string_view name() const = 0;
    virtual std::string debugInfo() const { return {}; }
    /// A disabled action is finished without its remaining children.
    virtual bool isEnabled() const { return true; }
    /// Whether the action begins anew in a later frame when it is finished.
    virtual bool keepAlive() const { return false; }

    const std::vector<std::unique_ptr<FrameAction>>& childActions() const { return childActions_; }
    void AddChildAction(std::unique_ptr<FrameAction> action) { childActions_.push_back(std::move(action)); }
    void AddChildActions(std::vector<std::unique_ptr<FrameAction>> actions);

    /// True when the action is finished.
    bool Do();
    /// Does all steps at once, outside any queue.
    void RunToEnd();
    /// True between the action's own step and the end of its last child.
    bool IsRunning() const { return nextChild_ >= 0 && nextChild_ < std::ssize(childActions_); }

protected:
    virtual void DoImpl() = 0;
    /// Called before a finished action begins anew.
    virtual void OnFinish() {}

private:
    std::vector<std::unique_ptr<FrameAction>> childActions_;
    int64_t key_;
    const void* owner_;
    FrameActionType type_;
    int nextChild_ = -1;
};

}  // namespace Qelt::Map
