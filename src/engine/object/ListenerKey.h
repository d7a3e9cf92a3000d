#pragma once

#include <string>
#include <typeinfo>

#include "base/Stack.h"
#include "engine/object/Object.h"

/// Identifies the owner of a listener: a text, compared by value, or an object, compared by identity.
class ListenerKey {
public:
    ListenerKey() = default;
    ListenerKey(std::string text) : text_(std::move(text)) {}
    ListenerKey(std::string_view text) : text_(text) {}
    ListenerKey(const char* text) : text_(text) {}

    /// Uses the id of an `Object`, because a later object may have the same address.
    template <class T>
    ListenerKey(const T* object) : type_(&typeid(T)) {
        if constexpr (std::is_base_of_v<Object, T>)
            identity_ = object ? -object->InstanceId() : 0;
        else
            identity_ = reinterpret_cast<intptr_t>(object);
    }

    bool IsEmpty() const { return identity_ == 0 && text_.empty(); }
    std::string ToString() const { return type_ ? FullTypeName(*type_) : text_; }

    bool operator==(const ListenerKey& other) const { return identity_ == other.identity_ && text_ == other.text_; }
    size_t Hash() const { return identity_ != 0 ? std::hash<intptr_t>()(identity_) : std::hash<std::string>()(text_); }

private:
    std::string text_;
    intptr_t identity_ = 0;
    const std::type_info* type_ = nullptr;
};

template <>
struct std::hash<ListenerKey> {
    size_t operator()(const ListenerKey& key) const { return key.Hash(); }
};
