#pragma once

#include "engine/object/ObjectType.h"

class SceneObject;

/// Finds the assets, scene objects and components that stored data refers to. Logs problems as "source:line: problem".
class ContentReader : public ReferenceReader {
public:
    explicit ContentReader(std::string source) : source_(std::move(source)) {}

    /// Sets the scene object from which paths to other objects start. Without it, every path refers to an asset.
    void SetOrigin(Ref<SceneObject> origin) { origin_ = origin; }

    void AddProblem(const Json& place, const std::string& problem) override;
    Ref<Object> Resolve(const std::string& path, const ObjectType& type) override;

private:
    Ref<Object> FindInTree(std::string_view path, const ObjectType& type) const;

    std::string source_;
    Ref<SceneObject> origin_;
};
