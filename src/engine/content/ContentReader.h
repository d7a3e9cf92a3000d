#pragma once

#include "engine/object/ObjectType.h"

class SceneObject;

/// Reads the fields of one content file: loads the assets it names and logs each problem as "file:line: problem".
class ContentReader : public ReferenceReader {
public:
    explicit ContentReader(std::string source) : source_(std::move(source)) {}

    /// The object from which paths to other objects lead. Without one, every path names an asset.
    void SetOrigin(Ref<SceneObject> origin) { origin_ = origin; }

    void Complain(const Json& place, const std::string& problem) override;
    Ref<Object> Resolve(const std::string& path, const ObjectType& type) override;

private:
    Ref<Object> FindInTree(std::string_view path, const ObjectType& type) const;

    std::string source_;
    Ref<SceneObject> origin_;
};
