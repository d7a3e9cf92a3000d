#pragma once

#include <memory>

namespace Qelt::Map {

/// The bits of an object's flag.
enum ObjectFlag : int { kNoObjectFlag = 0, kObjectDestroyed = 1, kAddToObjectList = 2, kUseRenderTextureModel = 4 };

/// Whatever the map keeps by number: layers' data, templates, records. Ids of the file are positive, those made at run
/// time negative, and 0 stands for none. It ends through `Map::DestroyObject`.
class BaseObject : public std::enable_shared_from_this<BaseObject> {
public:
    /// While this is off, `Create` leaves its objects out of the table.
    static inline bool sAddObjects = true;

    /// Makes an object and enters it in the current map's table.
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

    /// Lets go of what it holds, at the map's next update after it was destroyed.
    virtual void OnDestroy() {}
    virtual int propertySetID() const { return 0; }
    virtual void SetPropertySetID(int /*id*/) {}

    int id() const { return id_; }
    /// Only while it is in no table.
    void SetID(int id) { id_ = id; }

    int flag() const { return flag_; }
    /// Whether any of the bits is set.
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
