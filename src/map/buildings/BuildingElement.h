#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "map/models/KeepScale.h"

class GizmoPen;

namespace Qelt::Map {

class IBuildingElement;

/// A `Ref` to a component that is an element.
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

/// A building or a wall, which its group's manager hides where it overlaps another.
class IBuildingElement {
public:
    /// Of its scene object.
    virtual int id() const = 0;
    virtual bool isVisible() const = 0;
    virtual bool isMainBuilding() const = 0;
    virtual bool isAtFinalPosition() const = 0;
    virtual void SetVisible(bool visible) = 0;
    /// The higher, the sooner it gives way.
    virtual int GetPriority() const = 0;
    /// Follows the camera's height.
    virtual void UpdateCity() {}
    /// Called only while the element is visible.
    virtual void DrawGizmos(GizmoPen& /*pen*/) const {}

    /// Told of each element that it is found to overlap.
    virtual void AddCollision(ElementRef /*other*/) {}
    /// Called above the band of camera heights in which buildings grow, where all are at their largest: the time to
    /// find those that this one ever overlaps.
    virtual void MeetAll(const ElementList& /*group*/) {}
    /// The only elements that this one need be tested against for overlaps; null for all.
    virtual const ElementList* GetCollisionList() const { return nullptr; }

    // The elements that this one might overlap at its largest.
    void ClearPotentialCollidableList() { potentialCollidables_.clear(); }
    void AddPotentialCollidableBuilding(ElementRef other) { potentialCollidables_.push_back(other); }
    const ElementList& GetPotentialCollidableBuildingList() const { return potentialCollidables_; }

protected:
    ~IBuildingElement() = default;

private:
    ElementList potentialCollidables_;
};

/// An element that covers a circle, and grows with the camera's height.
class IBuilding : public IBuildingElement {
public:
    // In the world.
    virtual float scaledColliderRadius() const = 0;
    virtual float maxColliderRadius() const = 0;
    virtual Vector3 colliderCenter() const = 0;

    virtual Vector2 GetCameraHeightRange() const = 0;
    virtual float GetMaxCameraHeightWhenCityIsInCenter() const = 0;
    /// Makes it the main building, which may slide from a point of the world to one of its city.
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
