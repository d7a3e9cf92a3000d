#pragma once

#include <memory>
#include <string>

#include "engine/object/Ref.h"

/// Shared data of scene objects: textures, sounds, materials, settings. An asset exists until `Destroy` is called on
/// it.
class Asset : public Object {
public:
    template <std::derived_from<Asset> T, class... Arguments>
    static Ref<T> Create(Arguments&&... arguments) {
        return Adopt(std::make_unique<T>(std::forward<Arguments>(arguments)...)).template As<T>();
    }
    static Ref<Asset> Adopt(std::unique_ptr<Asset> asset);

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }

private:
    void TearDown() final;

    std::string name_;
};
