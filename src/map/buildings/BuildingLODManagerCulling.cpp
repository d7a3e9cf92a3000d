// Decides which elements of a group are visible. `SetVisible` calls listeners, which may change the group or destroy
// elements. So the loops use lists that stay unchanged, and check each element.

#include "map/buildings/BuildingLODManager.h"
#include "map/buildings/CityWall.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Tolerance.h"

namespace Qelt::Map {
namespace {

using RadiusOfBuilding = float (IBuilding::*)() const;

// Compares two buildings as circles, or a building with a `CityWall`. `radius` selects the present
// or the maximum size. Two walls do not overlap.
bool ElementsOverlap(const IBuildingElement& a, const IBuildingElement& b, RadiusOfBuilding radius) {
    const auto* const first = dynamic_cast<const IBuilding*>(&a);
    const auto* const second = dynamic_cast<const IBuilding*>(&b);
    if (first && second) return BuildingLODManager::IsHit(*first, (first->*radius)(), *second, (second->*radius)());

    const IBuilding* const building = first ? first : second;
    const auto* const wall = dynamic_cast<const CityWall*>(first ? &b : &a);
    // A main building that is still on its way may cross the wall without either being hidden.
    if (!building || !wall || (building->isMainBuilding() && !building->isAtFinalPosition())) return false;
    return wall->IsCollideWithCircle(building->colliderCenter(), (building->*radius)());
}

// Hides `element` if a visible partner has an equal or lower priority number; otherwise shows it
// and hides the partners it overlaps. On a tie the element tested first gives way, and the other
// then finds it invisible and stays. The loop goes on after `element` is hidden, so that
// `AddCollision` still gets the remaining overlaps.
void ResolveOverlaps(ElementRef element, const ElementList& partners) {
    bool isHidden = false;
    ElementList hiddenByElement;
    for (const ElementRef& other : partners) {
        if (!element) return;
        if (!other || other == element || !other->isVisible() || !BuildingLODManager::IsObjectHit(*element, *other))
            continue;
        element->AddCollision(other);
        if (element->GetPriority() >= other->GetPriority()) {
            isHidden = true;
            element->SetVisible(false);
        } else {
            // Hidden later, and only if `element` itself stays. If `element` has priority 3 and
            // overlaps partners with 5 and 1, the 1 hides `element`, and the 5 must remain
            // visible.
            hiddenByElement.push_back(other);
        }
    }
    if (!element || isHidden) return;
    if (!element->isVisible()) element->SetVisible(true);
    for (const ElementRef& other : hiddenByElement) {
        if (other && other->isVisible()) other->SetVisible(false);
    }
}

}  // namespace

void BuildingLODManager::CheckCityCollision() {
    const float height = MapCameraMgr::currentCameraHeight();
    // With a band from 10 to 30, a camera at 30 already counts as above it and one at 10 as below
    // it. Overlaps are resolved in between.
    const bool isAboveBand = height >= cityOpenCameraHeight_;
    const bool isBelowBand = Utils::LE(height, cityCollapseCameraHeight_);
    const ElementList elements = allObjects_;
    for (const ElementRef& element : elements) {
        if (!element) continue;
        if (isAboveBand) {
            element->RecordCollisions(elements);
        } else if (isBelowBand) {
            element->SetVisible(true);
        } else {
            const ElementList* const recorded = element->GetCollisionList();
            ResolveOverlaps(element, recorded ? *recorded : elements);
        }
    }
    // Waits for the end of the loop, so that the elements have recorded their overlaps before the
    // first `SetVisible` calls listeners.
    if (isAboveBand) ShowOnlyMainBuilding(elements);
}

void BuildingLODManager::ShowOnlyMainBuilding(ElementList elements) {
    for (const ElementRef& element : elements) {
        if (element) element->SetVisible(element->isMainBuilding());
    }
}

bool BuildingLODManager::IsObjectHit(const IBuildingElement& a, const IBuildingElement& b) {
    return ElementsOverlap(a, b, &IBuilding::scaledColliderRadius);
}

bool BuildingLODManager::IsObjectHitWithMaxRadius(const IBuildingElement& a, const IBuildingElement& b) {
    return a.isMainBuilding() || b.isMainBuilding() || ElementsOverlap(a, b, &IBuilding::maxColliderRadius);
}

// Compares squared lengths, which needs no square root. Circles that touch count as a hit: radii 2
// and 3 with centres 5 apart give 25 <= 25. A radius of 0 hits nothing.
bool BuildingLODManager::IsHit(const IBuilding& a, float radiusA, const IBuilding& b, float radiusB) {
    const Vector3 between = a.colliderCenter() - b.colliderCenter();
    const float reach = radiusA + radiusB;
    return radiusA != 0 && radiusB != 0 && Dot(between, between) <= reach * reach;
}

// Has to run again when an element joins the group, because the lists are not updated by
// `AddCity`.
void BuildingLODManager::CreateCollidableList() {
    for (const ElementRef& element : allObjects_) {
        if (element) CreatePotentialCollidableBuildingList(*element);
    }
}

void BuildingLODManager::CreatePotentialCollidableBuildingList(IBuildingElement& element) {
    element.ClearPotentialCollidableList();
    for (const ElementRef& other : allObjects_) {
        // Compares ids, because `element` is a plain reference and not an `ElementRef`. The test
        // gives the same result in both directions, so two overlapping elements end up in each
        // other's lists.
        if (other && other->id() != element.id() && IsObjectHitWithMaxRadius(element, *other))
            element.AddPotentialCollidableBuilding(other);
    }
}

}  // namespace Qelt::Map
