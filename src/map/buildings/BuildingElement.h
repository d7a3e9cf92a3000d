#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "map/models/KeepScale.h"

class GizmoPen;

namespace Qelt::Map {

class IBuildingElement;

/// A `Ref` to a component that implements `IBuildingElement`.
class ElementRef {
public:
    ElementRef() = default;
    template <class Element>
    requires std::derived_from<Element, Component> ElementRef(Element* element)
        : component_(element), element_(element) {}
    template <class Element>
    ElementRef(Ref<Element> element) : ElementRef(element.Get()) {}

    explicit operator bool() const { return static_cast<bool>(component_); }
    IBuildingElement& operator*() const {
        if (!component_) ThrowEmptyRef(component_, typeid(ElementRef));
        return *element_;
    }
    IBuildingElement* operator->() const { return &**this; }
    bool operator==(const ElementRef& other) const { return component_ == other.component_; }

private:
    ObjectRef component_;
    IBuildingElement* element_ = nullptr;
};

using ElementList = std::vector<ElementRef>;

/// A building or a city wall. `BuildingLODManager` shows and hides the elements of a group.
class IBuildingElement {
public:
    /// The instance id of the scene object.
    virtual int id() const = 0;
    virtual bool isVisible() const = 0;
    virtual bool isMainBuilding() const = 0;
    virtual bool isAtFinalPosition() const = 0;
    virtual void SetVisible(bool visible) = 0;
    /// Of two overlapping elements, the element with the higher number is hidden.
    virtual int GetPriority() const = 0;
    /// Adapts the element to the camera's height.
    virtual void UpdateCity() {}
    /// Called only for visible elements.
    virtual void DrawGizmos(GizmoPen& /*pen*/) const {}

    /// Called when another element is found to overlap this one.
    virtual void AddCollision(ElementRef /*other*/) {}
    /// Called while all buildings have their maximum size. An override can store the elements that overlap this element
    /// now, and return them from `GetCollisionList`. No other elements will overlap later, unless a building moves.
    virtual void RecordCollisions(const ElementList& /*group*/) {}
    /// Returns the elements that can overlap this element, or null if all elements of the group must be tested.
    virtual const ElementList* GetCollisionList() const { return nullptr; }

    // The elements that may overlap this element when all buildings have their maximum size:

    void ClearPotentialCollidableList() { potentialCollidables_.clear(); }
    void AddPotentialCollidableBuilding(ElementRef other) { potentialCollidables_.push_back(other); }
    const ElementList& GetPotentialCollidableBuildingList() const { return potentialCollidables_; }

protected:
    ~IBuildingElement() = default;

private:
    ElementList potentialCollidables_;
};

/// An element that covers a circle and grows with the camera's height.
class IBuilding : public IBuildingElement {
public:
    // In world coordinates. `maxColliderRadius` is only an estimate: it returns the building's maximum scale.

    virtual float scaledColliderRadius() const = 0;
    virtual float maxColliderRadius() const = 0;
    virtual Vector3 colliderCenter() const = 0;

    virtual Vector2 GetCameraHeightRange() const = 0;
    virtual float GetMaxCameraHeightWhenCityIsInCenter() const = 0;
    /// Makes this the main building. The main building of a city moves from `start` (in world coordinates) to `end`
    /// (relative to `cityRoot`) while the camera rises through `cameraHeightRange`.
    virtual void SetMoveInfo(Vector3 start, Vector3 end, Vector2 cameraHeightRange, Ref<SceneObject> cityRoot) = 0;

    virtual void AddPassUpperHeightLimitEvent(KeepScale::LimitHandler handler) = 0;
    virtual void AddPassLowerHeightLimitEvent(KeepScale::LimitHandler handler) = 0;
    virtual void RemovePassUpperHeightLimitEvent(const KeepScale::LimitHandler& handler) = 0;
    virtual void RemovePassLowerHeightLimitEvent(const KeepScale::LimitHandler& handler) = 0;

protected:
    ~IBuilding() = default;
};

class ICityWall : public IBuildingElement {
protected:
    ~ICityWall() = default;
};

template <class Item>
void AddOnce(std::vector<Item>& list, const std::type_identity_t<Item>& item) {
    if (std::ranges::find(list, item) == list.end()) list.push_back(item);
}

}  // namespace Qelt::Map
