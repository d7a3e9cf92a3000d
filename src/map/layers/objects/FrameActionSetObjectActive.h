/*
 * Carries a request to switch a record on or off until the map runs its frame actions. It keeps
 * the record's id instead of a pointer and looks the record up when it runs.
 */
#pragma once

#include "map/kernel/FrameAction.h"
#include "map/kernel/ObjectPool.h"
#include "map/layers/objects/MapObjectLayerData.h"

namespace Qelt::Map {

/// Activates or deactivates a record at LOD 0. Does nothing if the record has been removed.
class FrameActionSetObjectActive final : public FrameAction, public Recycled<FrameActionSetObjectActive> {
public:
    static constexpr FrameActionType kType = FrameActionType::SetObjectActive;
    // The key leaves out `visible`, so requests to show and to hide the same object have the same
    // key.
    static int64_t MakeActionKey(int objectID) { return MakeKeyHelper(objectID, kType); }

    FrameActionSetObjectActive(MapObjectLayerData& layer, int objectID, bool show)
        : FrameAction(kType, MakeActionKey(objectID), &layer), visible(show), layer_(layer), objectID_(objectID) {}

    bool visible;

    std::string_view name() const override { return "Set Object Active"; }
    std::string debugInfo() const override { return "FrameActionSetObjectActive"; }

private:
    void DoImpl() override {
        if (MapObjectData* record = layer_.GetObjectData(objectID_))
            layer_.SetObjectActiveFromAction(*record, visible, 0);
    }

    // A plain reference, so the layer must outlive the action.
    MapObjectLayerData& layer_;
    int objectID_;
};

}  // namespace Qelt::Map
