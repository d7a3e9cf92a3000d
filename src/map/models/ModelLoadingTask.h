#pragma once

#include "map/models/CrossfadeModel.h"

namespace Qelt::Map {

class MapObjectData;

/// Creates the model of one object when the loading queue runs the task. Uses the template and the placement that the
/// object has at that time.
class ModelLoadingTask {
public:
    using LoadFinished = std::function<void(Model model, bool success)>;

    struct Request {
        /// The id of the object that gets the model.
        int id = 0;
        LoadFinished loadFinishedCallback;
        /// Tasks with lower numbers run first.
        float priority = 0;
    };

    explicit ModelLoadingTask(Request request) : request_(std::move(request)) {}
    virtual ~ModelLoadingTask() = default;

    int id() const { return request_.id; }
    float priority() const { return request_.priority; }
    /// Does nothing if the object no longer exists.
    void Load();

protected:
    virtual Model LoadImpl(const MapObjectData& record) = 0;

private:
    Request request_;
};

class MapObjectModelLoadingTask final : public ModelLoadingTask, public Recycled<MapObjectModelLoadingTask> {
public:
    MapObjectModelLoadingTask(Request request, int lod) : ModelLoadingTask(std::move(request)), lod_(lod) {}

private:
    Model LoadImpl(const MapObjectData& record) override;

    int lod_;
};

class CrossfadeModelLoadingTask final : public ModelLoadingTask, public Recycled<CrossfadeModelLoadingTask> {
public:
    CrossfadeModelLoadingTask(Request request, const Crossfade& fade)
        : ModelLoadingTask(std::move(request)), fade_(fade) {}

private:
    Model LoadImpl(const MapObjectData& record) override;

    Crossfade fade_;
};

class GroupLODModelLoadingTask final : public ModelLoadingTask, public Recycled<GroupLODModelLoadingTask> {
public:
    GroupLODModelLoadingTask(Request request, int lod, std::shared_ptr<const ModelLODGroup> group, bool isGroupLeader)
        : ModelLoadingTask(std::move(request)), lod_(lod), group_(std::move(group)), isGroupLeader_(isGroupLeader) {}

private:
    Model LoadImpl(const MapObjectData& record) override;

    int lod_;
    std::shared_ptr<const ModelLODGroup> group_;
    bool isGroupLeader_;
};

}  // namespace Qelt::Map
