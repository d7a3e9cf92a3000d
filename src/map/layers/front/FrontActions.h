/*
 * Turns the work of showing, hiding and checking tile objects into actions that run later: each
 * one stores the arguments of a layer call, and most make that call in `DoImpl`. A viewport update
 * adds a visibility action for each affected tile as a child, and that action in turn gets
 * children that create or destroy single object records. Two further kinds run beside this chain:
 * a lasting sweep for a tile at one LOD, and a check for decorations under a unit. The layer finds
 * queued actions again by key and owner, so the key parts given here must match those used in its
 * lookups.
 */
#pragma once

#include "base/Format.h"
#include "map/kernel/ObjectPool.h"
#include "map/layers/front/TileGridObjectLayerData.h"

// The frame actions that show and hide the tiles of the front layer and the objects on them. `TileGridObjectLayerData`
// does the work.

namespace Qelt::Map {

class FrontAction : public FrameAction {
protected:
    // The layer is passed on as the owner, which `TileGridObjectLayerData` compares with itself
    // when it removes its own actions from a queue.
    FrontAction(TileGridObjectLayerData& layer, FrameActionType type, int64_t key)
        : FrameAction(type, key, &layer), layer_(layer) {}

    // Not owned. The layer must outlive its queued actions.
    TileGridObjectLayerData& layer_;
};

/// Updates the layer for a new viewport and zoom. The child actions hide the tiles that have left the viewport, then
/// show the tiles that have entered it.
class FrameActionUpdateFrontLayerViewport final : public FrontAction,
                                                  public Recycled<FrameActionUpdateFrontLayerViewport> {
public:
    static constexpr FrameActionType kType = FrameActionType::UpdateFrontLayerViewport;
    static int64_t MakeActionKey(int layerID, int timeStamp) { return MakeKeyHelper(layerID, timeStamp, kType); }

    FrameActionUpdateFrontLayerViewport(TileGridObjectLayerData& layer, int timeStamp, float oldZoom,
                                        const Rect& newViewport, float newZoom)
        : FrontAction(layer, kType, MakeActionKey(layer.id(), timeStamp)),
          newViewport_(newViewport),
          oldZoom_(oldZoom),
          newZoom_(newZoom) {}

    std::string_view name() const override { return "Update Front Layer Viewport"; }
    std::string debugInfo() const override {
        return Format("Update Front Layer Viewport old Zoom {0}, new Zoom {1}", oldZoom_, newZoom_);
    }

private:
    // The zoom is set while the arguments are evaluated, so it is already in force when
    // `UpdateViewportFromAction` starts and reads `currentLOD()`. The result tells that function
    // whether the LOD changed.
    void DoImpl() override { layer_.UpdateViewportFromAction(*this, layer_.SetZoomFromAction(newZoom_), newViewport_); }

    Rect newViewport_;
    float oldZoom_;
    float newZoom_;
};

/// Shows or hides a tile. Each child action creates or destroys the record of one object on the tile.
class FrameActionSetFrontTileVisibility final : public FrontAction, public Recycled<FrameActionSetFrontTileVisibility> {
public:
    // Describes one switch of a tile. The action keeps its own copy, so the caller may alter and
    // reuse its `Change` afterwards.
    struct Change {
        int tileID = 0;
        int tileIndex = 0;
        bool visible = false;
        int oldLOD = 0;
        int newLOD = 0;
        // Set for the copy that runs at once during a LOD change. That run handles just the
        // children of type `ExpectChangeLODInCurrentFrame`, unless the layer's `disableLODFlicker`
        // is set.
        bool instant = false;
        bool changeLODInCurrentFrame = false;
        Vector3 position;

        // The LOD whose children are affected. With `oldLOD` 1 and `newLOD` 2, showing the tile
        // adds the children of LOD 2, and hiding it removes those of LOD 1.
        int LOD() const { return visible ? newLOD : oldLOD; }
        FrameActionType Type() const {
            return visible ? FrameActionType::ShowFrontTile : FrameActionType::HideFrontTile;
        }
    };

    // The type is part of the key, to tell the showing of a tile from its hiding at the same LOD.
    static int64_t MakeActionKey(int tileID, int lod, FrameActionType type) { return MakeKeyHelper(tileID, lod, type); }

    FrameActionSetFrontTileVisibility(TileGridObjectLayerData& layer, const Change& change)
        : FrontAction(layer, change.Type(), MakeActionKey(change.tileID, change.LOD(), change.Type())),
          change_(change) {}

    Vector3 position() const { return change_.position; }
    bool changeLODInCurrentFrameForThisTile() const { return change_.changeLODInCurrentFrame; }
    std::string_view name() const override { return change_.visible ? "Show Front Tile" : "Hide Front Tile"; }
    std::string debugInfo() const override {
        return Format("TileIndex: {0}, Old LOD: {1}, New LOD: {2}, Child: {3}", change_.tileIndex, change_.oldLOD,
                      change_.newLOD, childActions().size());
    }

private:
    // Passes itself as the parent, so that the layer can attach the actions for the single
    // children to it.
    void DoImpl() override {
        layer_.SetTileActiveFromAction(*this, change_.tileIndex, change_.visible, change_.LOD(), change_.instant);
    }

    Change change_;
};

// Creates the record of one child of a tile. The layer skips a child that already has a record, so
// a second run for the same child adds nothing.
class FrameActionAddTileObject final : public FrontAction, public Recycled<FrameActionAddTileObject> {
public:
    static constexpr FrameActionType kType = FrameActionType::AddTileObject;
    static int64_t MakeActionKey(int id) { return MakeKeyHelper(id, kType); }

    // `id` serves just for the key. `AddTileObject` works out the id again from `child`, so both
    // must describe the same object.
    FrameActionAddTileObject(TileGridObjectLayerData& layer, int id, TileChild child, Vector3 position)
        : FrontAction(layer, kType, MakeActionKey(id)), child_(child), position_(position) {}

    /// Relative to the tile's corner with the least x and z.
    Vector3 position() const { return position_; }
    std::string_view name() const override { return "Add Tile Object"; }

private:
    void DoImpl() override { layer_.AddTileObject(child_); }

    TileChild child_;
    Vector3 position_;
};

// Destroys the record of one child. It stores the id and not the record, so it does nothing if the
// record has gone by the time it runs.
class FrameActionRemoveTileObject final : public FrontAction, public Recycled<FrameActionRemoveTileObject> {
public:
    static constexpr FrameActionType kType = FrameActionType::RemoveTileObject;
    static int64_t MakeActionKey(int id) { return MakeKeyHelper(id, kType); }

    FrameActionRemoveTileObject(TileGridObjectLayerData& layer, int id)
        : FrontAction(layer, kType, MakeActionKey(id)), id_(id) {}

    std::string_view name() const override { return "Remove Tile Object"; }

private:
    void DoImpl() override { layer_.RemoveTileObject(id_); }

    int id_;
};

/// Repeatedly updates all objects that a tile has at one LOD, until the action is removed.
class FrameActionUpdateTileObjects final : public FrontAction, public Recycled<FrameActionUpdateTileObjects> {
public:
    static constexpr FrameActionType kType = FrameActionType::UpdateTileObjects;
    // One sweep belongs to one tile at one LOD. The layer looks for this key before it adds a
    // sweep, and uses it again to stop the sweep.
    static int64_t MakeActionKey(int tileID, int lod) { return MakeKeyHelper(tileID, lod, kType); }

    FrameActionUpdateTileObjects(TileGridObjectLayerData& layer, int tileID, int tileIndex, int lod)
        : FrontAction(layer, kType, MakeActionKey(tileID, lod)), tileIndex_(tileIndex), lod_(lod) {}

    std::string_view name() const override { return "Update Tile Objects"; }
    std::string debugInfo() const override {
        return Format("Tile Index: {0}, LOD: {1}, Enabled: {2}", tileIndex_, lod_, isEnabled());
    }
    // Finishing the children does not end the sweep. It stays until the layer removes it by key,
    // in `RemoveChildren` or `EmptyCell`.
    bool keepAlive() const override { return true; }

private:
    // The sweep has no work of its own. Its `FrameActionUpdateTileObject` children do it.
    void DoImpl() override {}

    int tileIndex_;
    int lod_;
};

// Checks one record against the current viewport and the units that cover it. An id without a
// record is skipped, so a sweep may list children that have not been created yet.
class FrameActionUpdateTileObject final : public FrontAction, public Recycled<FrameActionUpdateTileObject> {
public:
    static constexpr FrameActionType kType = FrameActionType::UpdateTileObject;
    static int64_t MakeActionKey(int id) { return MakeKeyHelper(id, kType); }

    FrameActionUpdateTileObject(TileGridObjectLayerData& layer, int id)
        : FrontAction(layer, kType, MakeActionKey(id)), id_(id) {}

    std::string_view name() const override { return "Update Tile Object"; }

private:
    void DoImpl() override { layer_.UpdateTileObject(id_); }

    int id_;
};

/// Hides the decorations under a unit.
class FrameActionCheckDecorationObjectOverlap final : public FrontAction,
                                                      public Recycled<FrameActionCheckDecorationObjectOverlap> {
public:
    // The unit's id is used unchanged, because `DoImpl` reads it back through `key()` and
    // `OnHideNPC` compares it with the keys of waiting checks.
    static int64_t MakeActionKey(int64_t npcID) { return npcID; }

    FrameActionCheckDecorationObjectOverlap(TileGridObjectLayerData& layer, int64_t npcID, Vector3 center, float radius)
        : FrontAction(layer, FrameActionType::CheckDecorationObjectOverlap, MakeActionKey(npcID)),
          center_(center),
          radius_(radius) {}

    std::string_view name() const override { return "Check Decoration Object Overlap"; }
    std::string debugInfo() const override { return "check overlap"; }

private:
    void DoImpl() override { layer_.HideDecorationObject(key(), center_, radius_); }

    Vector3 center_;
    float radius_;
};

}  // namespace Qelt::Map
