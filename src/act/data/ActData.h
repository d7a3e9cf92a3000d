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

/// A property of an act, as it is stored in the file of an act set: [name, type, value], such as ["time", "float",
/// "0.5"].
struct ActPropertyData {
    std::string name;
    /// A literal of `type`, "#key" or "@formula". "#key" stands for the event parameter or caller's argument with this
    /// key.
    std::string value;
    /// One of `MixedValue::GetRegisteredTypes`. Ignored if an event sets the value, because event parameters have their
    /// own types.
    std::string type;
};

/// An act of an act set: its kind, its start and its properties. `ActMgr` computes the fields that are not in the file.
class ActData {
public:
    static void Describe(Fields& fields);

    ActData() = default;
    explicit ActData(std::string kindName) : type(std::move(kindName)) {}
    /// Copies only the fields that are in the file. The copy constructor and assignment do the same.
    void Set(const ActData& other);
    ActData(const ActData& other) { Set(other); }
    ActData& operator=(const ActData& other) {
        Set(other);
        return *this;
    }

    void AddRawProperty(std::string name, std::string value, std::string typeName);
    /// Returns the first property with this name, or null.
    ActPropertyData* GetRawProperty(std::string_view name);
    bool ContainsProperty(std::string_view name) const;

    /// Compares `StartPointOffset` if both acts start at a point (see `RawStartTime`). Otherwise compares `StartTime`.
    /// Returns -1, 0 or 1.
    static int Compare(const ActData& left, const ActData& right);
    /// Returns a pair (property name, key) for each property whose value is "#" followed by a key. If `RawStartTime`
    /// starts with "#", also returns the pair ("RawStartTime", text after "#").
    std::vector<std::pair<std::string, std::string>> GetExternalPropertyPairs() const;
    /// Clears the parsed properties.
    void Clear();

    std::vector<ActPropertyData> RawProperties;
    /// Defines when the act starts:
    /// - "1.5": 1.5 seconds after the start of the set.
    /// - "hit": when the event "hit" is triggered.
    /// - "#impact,0.5": 0.5 seconds after the point "impact". A point is a time that the caller passes as an argument.
    /// - "#impact": at the point "impact".
    std::string RawStartTime = "0";
    /// The kind's name, such as "ActEffect".
    std::string type;
    bool Enable = true;
    /// If true, the act ends immediately when its set is cancelled.
    bool StopWhenCancel = false;
    /// If true, the act is started even if its set is already cancelled.
    bool CreateWhenCanceled = false;

    /// Null if the kind is unknown or the act has not been parsed.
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
