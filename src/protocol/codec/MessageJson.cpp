/*
 * Converts records to JSON and back, guided by their field tables. Writing passes the choice about
 * secrets down through nested records, lists and maps. Reading changes only the fields that the
 * JSON supplies, and signals misfits by exceptions inside `JsonReader`. `ReadMessageJson` turns
 * these into a failure that names the path of the field.
 */
#include "protocol/codec/MessageJson.h"

#include "base/FieldCodecs.h"
#include "base/Format.h"
#include "base/Strings.h"
#include "protocol/schema/VisitScalar.h"

namespace ProtoBuf {
namespace {

// Declared early because `WriteMap` and `WriteField` call each other.
Json WriteField(const FieldInfo& field, const void* record, Secrets secrets);

Json WriteEnum(const EnumTable& members, int32_t value) {
    std::string name = members.NameOf(value);
    // Looks the name up again to learn whether it belongs to a real member. A value without a
    // member is written as a number, so it is not lost.
    return members.ValueOf(name) ? Json(std::move(name)) : Json(value);
}

Json WriteValue(const FieldInfo& field, const void* value, Secrets secrets) {
    if (field.kind == ValueKind::Record) return MessageToJson({*field.type, value}, secrets);
    if (field.kind == ValueKind::Enum) return WriteEnum(field.type->members(), *static_cast<const int32_t*>(value));
    return VisitScalar(field.kind, value, [](const auto& scalar) { return Json(scalar); });
}

Json WriteMap(const FieldInfo& map, const void* record, Secrets secrets) {
    Json::Members members;
    map.ForEachValue(record, [&](const void* entry) {
        const Json key = WriteField(map.type->fields[0], entry, secrets);
        // JSON object keys must be strings, so the number 7 becomes "7". `NumberKey` reverses
        // this.
        members.emplace_back(key.IsString() ? key.AsString() : key.ToString(),
                             WriteField(map.type->fields[1], entry, secrets));
    });
    return members;
}

Json WriteField(const FieldInfo& field, const void* record, Secrets secrets) {
    // Comes before any value is read, so the placeholder replaces whole lists and maps, and does
    // not reveal whether the field is set.
    if (field.secret && secrets == Secrets::Hidden) return kHiddenSecret;
    if (field.shape == FieldShape::Map) return WriteMap(field, record, secrets);

    Json::Array values;
    field.ForEachValue(record, [&](const void* value) { values.push_back(WriteValue(field, value, secrets)); });
    if (field.shape == FieldShape::List || field.shape == FieldShape::Packed) return values;
    // The remaining shapes hold at most one value. An unset one becomes null, which `ReadRecord`
    // skips, while an empty list stays an empty array.
    return values.empty() ? Json() : std::move(values.front());
}

/// Fills a record from JSON. Throws `JsonTypeError` if a value does not fit.
class JsonReader {
public:
    void ReadRecord(const TypeInfo& type, void* record, const Json& json) {
        if (!json.IsObject()) throw JsonTypeError("expected an object");
        // Loops over the type's fields, not the JSON members, so members with unknown names are
        // ignored.
        for (const FieldInfo& field : type.fields) {
            const Json& member = json[field.name];
            if (member.IsNull()) continue;
            // The path is shortened again only on success. After an exception it still names the
            // field that failed, and `ReadMessageJson` relies on that.
            const size_t pathLength = path_.size();
            path_.append(".").append(field.name);
            // If the JSON sets several members of the oneof, the last one in table order remains.
            if (field.shape == FieldShape::OneOf) type.ClearOneOf(record);
            ReadField(field, record, member);
            path_.resize(pathLength);
        }
    }

    /// The path of the current field, such as ".Formation.PosId".
    const std::string& Path() const { return path_; }

private:
    void ReadField(const FieldInfo& field, void* record, const Json& json) {
        if (field.shape == FieldShape::Map) {
            ReadMap(field, record, json.AsObject());
        } else if (field.shape == FieldShape::List || field.shape == FieldShape::Packed) {
            // Appends to the elements that the record already holds.
            for (const Json& element : json.AsArray()) ReadValue(field, field.AddTo(record), element);
        } else if (!json.IsNull()) {
            // `ReadRecord` has already skipped null members, so the null test above matters for
            // map entries, whose value then stays as `AddTo` left it.
            ReadValue(field, field.AddTo(record), json);
        }
    }

    void ReadMap(const FieldInfo& map, void* record, const Json::Members& members) {
        const FieldInfo& key = map.type->fields[0];
        for (const auto& [name, value] : members) {
            void* entry = map.AddTo(record);
            ReadField(key, entry, key.kind == ValueKind::String ? Json(name) : NumberKey(name));
            ReadField(map.type->fields[1], entry, value);
        }
    }

    /// Accepts a number only in its shortest form. Otherwise "1" and "01" would be the same key.
    static Json NumberKey(const std::string& name) {
        const auto number = Strings::ParseNumber<int64_t>(name);
        // "007" parses as 7, but 7 prints as "7", so the key is rejected.
        return number && std::to_string(*number) == name ? *number : throw JsonTypeError("a key is not a whole number");
    }

    void ReadValue(const FieldInfo& field, void* value, const Json& json) {
        if (field.kind == ValueKind::Record) return ReadRecord(*field.type, value, json);
        if (field.kind == ValueKind::Enum && json.IsString()) {
            const auto member = field.type->members().ValueOf(json.AsString());
            // Replaces the name by its number and calls itself once more. Numbers given directly
            // are not checked against the members.
            return ReadValue(field, value, member ? *member : throw JsonTypeError("there is no such member"));
        }
        VisitScalar(field.kind, value, [&]<class T>(T& scalar) {
            Result<T> read = FromJson<T>(json);
            // The conversion error is rethrown as `JsonTypeError`, so that it is reported with the
            // field's path.
            scalar = read ? std::move(*read) : throw JsonTypeError(read.Error());
        });
    }

    std::string path_;
};

}  // namespace

Json MessageToJson(MessageView message, Secrets secrets) {
    Json::Members members;
    for (const FieldInfo& field : message.Type().fields) {
        members.emplace_back(field.name, WriteField(field, message.Address(), secrets));
    }
    return members;
}

Status ReadMessageJson(const TypeInfo& type, void* record, const Json& json) {
    JsonReader reader;
    try {
        reader.ReadRecord(type, record, json);
    } catch (const JsonTypeError& error) {
        // For a type `Player` the message starts like "Player.Formation.PosId: ". Fields read
        // before the error keep their new values.
        return Failure{Format("{0}{1}: {2}", type.name, reader.Path(), error.what())};
    }
    return {};
}

}  // namespace ProtoBuf
