#pragma once

#include <string>
#include <utility>
#include <vector>

#include "act/values/PropertyMaps.h"
#include "base/Describe.h"

namespace Qelt {

namespace Act {
struct ActKind;
}

/// One setting of an act, as it is written. A file stores it as [name, type, value]: ["time", "float", "0.5"].
struct ActPropertyData {
    std::string name;
    /// "#key" is the caller's argument of that key, "@formula" a formula, and anything else a text of its type.
    std::string value;
    /// One of `MixedValue::GetRegisteredTypes`.
    std::string type;
};

/// One step of an act set: which kind of act, when, and with which settings. `ActMgr` fills what is not stored.
class ActData {
public:
    static void Describe(Fields& fields);

    ActData() = default;
    explicit ActData(std::string kindName) : type(std::move(kindName)) {}
    /// Takes over what is stored, and nothing that was parsed. So does every copy.
    void Set(const ActData& other);
    ActData(const ActData& other) { Set(other); }
    ActData& operator=(const ActData& other) {
        Set(other);
        return *this;
    }

    void AddRawProperty(std::string name, std::string value, std::string typeName);
    /// The first of that name, or null.
    ActPropertyData* GetRawProperty(std::string_view name);
    bool ContainsProperty(std::string_view name) const;

    /// -1, 0 or 1: by their offsets if both wait for a point, otherwise by their times.
    static int Compare(const ActData& left, const ActData& right);
    /// (property, key) for each "#key", and last ("RawStartTime", all after its "#") for a point.
    std::vector<std::pair<std::string, std::string>> GetExternalPropertyPairs() const;
    /// Forgets the parsed properties.
    void Clear();

    std::vector<ActPropertyData> RawProperties;
    /// Seconds after the set's start; "#point" or "#point,offset"; or else the name of an event.
    std::string RawStartTime = "0";
    /// The kind's name, such as "ActEffect".
    std::string type;
    bool Enable = true;
    /// Cancelling its set ends the act at once.
    bool StopWhenCancel = false;
    /// The act still begins when its set has been cancelled.
    bool CreateWhenCanceled = false;

    /// Null for an unknown kind.
    const Act::ActKind* NodeType = nullptr;
    float StartTime = 0;
    std::string StartEvent;
    std::string StartPoint;
    float StartPointOffset = 0;
    StaticPropertyMap StaticProperties;
    PropertySourceMap ExternalProperties;
    PropertySourceMap DynamicProperties;
};

}  // namespace Qelt

template <>
struct FieldCodec<Qelt::ActPropertyData> {
    static void Read(Qelt::ActPropertyData& property, const Json& json, FieldReader& reader);
    static Json Write(const Qelt::ActPropertyData& property);
};
