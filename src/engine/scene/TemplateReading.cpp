/*
 * Builds object trees from .prefab and .scene JSON. DecodeTemplate parses the bytes and returns a
 * maker that calls Templates::Read, which lets a Builder do the work. The Builder expands
 * includes, creates the objects from parent to child, attaches their components, and parks the
 * component fields in unread_ until the whole tree exists. Problems go to one reader, and the
 * remaining parts are still built.
 */
#include "base/Format.h"
#include "engine/content/Content.h"
#include "engine/content/ContentReader.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/TemplateIncludes.h"
#include "engine/scene/Templates.h"

namespace {

struct StoredNode {
    std::string name;
    std::string tag;
    bool active = true;
    // Optional, so that a missing layer can be told from an explicit 0.
    std::optional<uint8_t> layer;
    Vector3 position;
    Quaternion rotation;
    Vector3 scale = Vector3::One();

    static void Describe(Fields& fields) {
        fields.Field("name", &StoredNode::name);
        fields.Field("tag", &StoredNode::tag);
        fields.Field("active", &StoredNode::active);
        fields.Field("layer", &StoredNode::layer);
        fields.Field("position", &StoredNode::position);
        fields.Field("rotation", &StoredNode::rotation);
        fields.Field("scale", &StoredNode::scale);
    }
};

/// Removes a member from an object and returns it. Returns null if there is no such member.
Json Take(Json& object, std::string_view name) {
    Json* member = object.Find(name);
    if (!member) return {};
    Json taken = std::move(*member);
    std::erase_if(object.AsObject(), [name](const auto& candidate) { return candidate.first == name; });
    return taken;
}

AssetMaker DecodeTemplate(const std::string& path, Bytes bytes) {
    // Parsing happens here; the maker only builds objects from the stored JSON.
    return [path, json = Content::ParseJson(bytes)]() -> Ref<Object> { return Templates::Read(json, path); };
}

const AssetKind kTemplateKind(TypeOf<SceneObject>(), {".prefab", ".scene"}, DecodeTemplate);

}  // namespace

/// Creates all objects and components before reading their fields, because fields may refer to later objects.
class Templates::Builder {
public:
    explicit Builder(const std::string& source) : reader_(source) {}

    SceneObject& Build(const Json& json) {
        SceneObject& root = BuildNode(ExpandIncludes(json, reader_), nullptr);
        // Waits until all listed components are attached, so a requirement can be met by one that
        // the template lists later. Components added here are not in unread_ and get no fields
        // from the template.
        for (auto& [component, fields] : unread_) component->AddRequiredComponents(component->Owner());
        for (auto& [component, fields] : unread_) ReadFields(*component, fields);
        root.NotifyAllBelow(&Component::WhenAttached);
        return root;
    }

private:
    /// Calls `step`. If it throws because a JSON value has the wrong type, reports the error with the line of `place`.
    void ReportErrorsAt(const Json& place, const auto& step) {
        try {
            step();
        } catch (const JsonTypeError& error) {
            reader_.AddProblem(place, error.what());
        }
    }

    SceneObject& BuildNode(Json node, SceneObject* parent) {
        // Both members are taken out, so that StoredNode reads only the plain ones.
        Json components = Take(node, "components");
        Json children = Take(node, "children");
        StoredNode stored;
        ReportErrorsAt(node, [&] { FieldsOf<StoredNode>().Read(&stored, node, reader_); });

        SceneObject& object = SceneObject::CreateWithoutCallbacks(stored.name, parent);
        object.SetTag(stored.tag);
        object.SetActive(stored.active);
        // Under a parent on layer 5, a node without a layer gets 5 and one with 0 gets 0. The
        // object's own layer must be set before AddChildren runs, because its children read it.
        object.SetLayer(stored.layer.value_or(parent ? parent->Layer() : 0));
        object.SetLocalPosition(stored.position);
        object.SetLocalRotation(stored.rotation);
        object.SetLocalScale(stored.scale);
        if (!components.IsNull()) ReportErrorsAt(components, [&] { AddComponents(object, components.AsObject()); });
        if (!children.IsNull()) ReportErrorsAt(children, [&] { AddChildren(object, children.AsArray()); });
        return object;
    }

    void AddChildren(SceneObject& parent, Json::Array& children) {
        for (Json& child : children) BuildNode(std::move(child), &parent);
    }

    void AddComponents(SceneObject& owner, Json::Members& components) {
        for (auto& [key, fields] : components) {
            // "Spinner#2" has its # at 7 and gives "Spinner"; a key without # is used whole, since
            // find returns npos.
            const std::string name = key.substr(0, key.find('#'));
            const ObjectType* type = ObjectType::Find(name);
            if (!type || !type->isComponent)
                reader_.AddProblem(fields, Format("unknown component \"{0}\"", name));
            else if (!fields.IsNull())
                unread_.emplace_back(&owner.Attach(*type), std::move(fields));
        }
    }

    void ReadFields(Component& component, Json& fields) {
        // unread_ mixes components of many objects, so the origin is set anew for each one.
        reader_.SetOrigin(component.Owner());
        ReportErrorsAt(fields, [&] {
            // Taken out because it is a setting of Component itself, not one of the type's own
            // fields. If it is absent or null, the component keeps its state.
            if (const Json enabled = Take(fields, "enabled"); !enabled.IsNull()) component.enabled_ = enabled.AsBool();
            component.Type().fields().Read(&component, fields, reader_);
        });
    }

    ContentReader reader_;
    std::vector<std::pair<Component*, Json>> unread_;
};

Ref<SceneObject> Templates::Read(const Json& json, const std::string& source) {
    SceneObject& root = Builder(source).Build(json);
    if (root.Name().empty()) root.SetName(Content::NameOf(source));
    return root;
}
