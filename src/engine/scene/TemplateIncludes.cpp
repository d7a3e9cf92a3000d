/*
 * Turns a template tree with includes into one plain JSON tree before objects are built from it.
 * Expand works on the children first, then reads the included template through Included, which
 * expands it in turn, and lays the node's own members over the result with Override. Failures
 * become problems in the reader, and expansion goes on with an empty object.
 */
#include "engine/scene/TemplateIncludes.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/content/Content.h"

namespace {

/// Limits for templates that include themselves or each other.
constexpr int kDeepestInclude = 16;
// Depth alone is not enough: a template with two children that include it doubles at each level,
// up to 2^16 = 65536 includes at the last one.
constexpr int kMostIncludes = 5000;

void StampLine(Json& value, int line) {
    value.SetLine(line);
    if (value.IsArray()) {
        for (Json& element : value.AsArray()) StampLine(element, line);
    } else if (value.IsObject()) {
        for (auto& [name, member] : value.AsObject()) StampLine(member, line);
    }
}

class Expander {
public:
    explicit Expander(FieldReader& reader) : reader_(reader) {}

    Json Expand(Json node, int depth) {
        if (Json* children = node.Find("children"); children && children->IsArray()) {
            // Expanding children first lets a child without a name take it from its include and
            // then match a namesake in OverrideChildren. The depth stays, since it counts
            // includes, not tree levels.
            for (Json& child : children->AsArray()) child = Expand(std::move(child), depth);
        }
        const Json* include = node.Find("include");
        if (!include) return node;

        Json base = Included(*include, depth);
        // Comes after Included, because erasing invalidates the include pointer.
        std::erase_if(node.AsObject(), [](const auto& member) { return member.first == "include"; });
        Override(base, std::move(node));
        return base;
    }

private:
    Json Included(const Json& path, int depth) {
        Result<Json> included = Failure{"too many nested or repeated includes"};
        if (!path.IsString())
            included = Failure{"not a path"};
        else if (depth < kDeepestInclude && ++includes_ <= kMostIncludes)
            included = Content::ReadJson(path.AsString());
        if (included && !included->IsObject()) included = Failure{"not a template"};
        if (!included) {
            reader_.AddProblem(path, Format("cannot include {0}: {1}", path, included.Error()));
            included = Json(Json::Members());
        }
        StampLine(*included, path.Line());
        return Expand(std::move(*included), depth + 1);
    }

    static void Override(Json& base, Json node) {
        for (auto& [key, value] : node.AsObject()) {
            Json* old = base.Find(key);
            if (key == "components" && old && old->IsObject() && value.IsObject()) {
                OverrideComponents(*old, std::move(value));
            } else if (key == "children" && old && old->IsArray() && value.IsArray()) {
                OverrideChildren(old->AsArray(), std::move(value.AsArray()));
            } else {
                base.Set(key, std::move(value));
            }
        }
    }

    static void OverrideComponents(Json& base, Json components) {
        for (auto& [type, fields] : components.AsObject()) {
            Json* old = base.Find(type);
            if (old && old->IsObject() && fields.IsObject()) {
                for (auto& [name, value] : fields.AsObject()) old->Set(name, std::move(value));
            } else {
                base.Set(type, std::move(fields));
            }
        }
    }

    static void OverrideChildren(Json::Array& base, Json::Array children) {
        const auto includedCount = std::ssize(base);
        for (Json& child : children) {
            // Only the included children are searched, so two added children may share a name. The
            // end is recomputed each time because push_back can move the elements.
            const auto includedEnd = base.begin() + includedCount;
            const auto namesake = std::find_if(base.begin(), includedEnd, [&](const Json& old) {
                return child["name"].IsString() && old["name"] == child["name"];
            });
            if (namesake != includedEnd)
                Override(*namesake, std::move(child));
            else
                base.push_back(std::move(child));
        }
    }

    FieldReader& reader_;
    int includes_ = 0;
};

}  // namespace

Json ExpandIncludes(Json node, FieldReader& reader) { return Expander(reader).Expand(std::move(node), 0); }
