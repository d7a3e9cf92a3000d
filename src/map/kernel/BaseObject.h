#pragma once

#include <memory>

namespace Qelt::Map {

/// The bits of `BaseObject::flag`.
enum ObjectFlag : int { kNoObjectFlag = 0, kObjectDestroyed = 1, kAddToObjectList = 2, kUseRenderTextureModel = 4 };

/// The base of all objects that the map finds by id, such as layer data, model templates and the records of map
/// objects. Ids from `Map::nextCustomObjectID` are negative. The id 0 means that there is no object. Call
/// `Map::DestroyObject` to destroy an object.
class BaseObject : public std::enable_shared_from_this<BaseObject> {
public:
    /// While false, `Create` does not add new objects to the map's table.
    static inline bool sAddObjects = true;

    /// Creates an object and adds it to the current map's table.
    template <std::derived_from<BaseObject> T, class... Arguments>
    static std::shared_ptr<T> Create(Arguments&&... arguments) {
        auto object = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        if (sAddObjects) AddObject(object);
        return object;
    }
    static void AddObject(std::shared_ptr<BaseObject> obj);
    static void RemoveObject(const BaseObject& obj);

    BaseObject(int id, int flag) : id_(id), flag_(flag) {}
    virtual ~BaseObject() = default;

    /// Releases what the object owns. Called by the next `Map::Update` after `Map::DestroyObject`, or by `Map::Unload`
    /// if the map is unloaded first.
    virtual void OnDestroy() {}
    virtual int propertySetID() const { return 0; }
    virtual void SetPropertySetID(int /*id*/) {}

    int id() const { return id_; }
    /// Must not be called while the object is in the map's table.
    void SetID(int id) { id_ = id; }

    int flag() const { return flag_; }
    /// True if any of the bits is set.
    bool HasObjectFlag(int flag) const { return flag_ & flag; }
    void SetObjectFlag(int flag) { flag_ = flag; }
    void AddObjectFlag(int flag) { flag_ |= flag; }
    void RemoveObjectFlag(int flag) { flag_ &= ~flag; }

private:
    int id_;
    int flag_;
};

template <std::derived_from<BaseObject> T>
std::shared_ptr<T> Share(T& object) {
    return std::static_pointer_cast<T>(object.shared_from_this());
}

}  // namespace Qelt::Map
