#pragma once

#include <memory>
#include <vector>

#include "battle/units/TEventDispatcher.h"
#include "engine/object/Ref.h"

class SceneObject;
class SpriteComp;
class TActor;

/// Owns a scene object, which is inactive at first, and at most one component of each class.
class SpriteCompController : public Object {
public:
    SpriteCompController();
    ~SpriteCompController() override;

    /// Returns null after `Dispose`.
    Ref<SceneObject> gameObject() const { return go_; }

    /// Returns the component of class `T`, and adds it if there is none.
    template <class T>
    T& AddSpriteComp(TActor& actor) {
        if (T* const existing = GetSpriteComp<T>()) return *existing;
        return static_cast<T&>(Adopt(std::make_unique<T>(actor)));
    }
    template <class T>
    T* GetSpriteComp() const {
        for (const auto& component : components_) {
            if (auto* const found = dynamic_cast<T*>(component.get())) return found;
        }
        return nullptr;
    }

    /// Disposes the components and destroys the scene object. Every `Ref` that points to this object becomes null. A
    /// second call does nothing.
    void Dispose();

    int id = 0;
    int preSkillId = 0;
    int type = 0;

private:
    SpriteComp& Adopt(std::unique_ptr<SpriteComp> component);

    Ref<SceneObject> go_;
    std::vector<std::unique_ptr<SpriteComp>> components_;
};

/// The base of a unit's components, which live as long as the unit.
class SpriteComp : public Object, public TEventDispatcher {
public:
    explicit SpriteComp(TActor& owner) : actor(owner) {}

    virtual void OnAdd() {}
    virtual void OnRemove() {}
    /// Called after `OnRemove`, while the unit's scene object still exists.
    virtual void Dispose() {}

    template <class T>
    T* GetSpriteComp() const {
        return Controller().GetSpriteComp<T>();
    }
    int SpriteType() const { return Controller().type; }

protected:
    TActor& actor;

private:
    const SpriteCompController& Controller() const;
};
