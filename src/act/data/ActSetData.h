#pragma once

#include <memory>

#include "act/actors/SpeedControlType.h"
#include "act/data/ActData.h"
#include "base/OrderedMap.h"
#include "engine/object/Asset.h"

namespace Qelt {

using ActDataList = std::vector<std::shared_ptr<ActData>>;

/// The playable acts of a set, filed by what begins them.
struct ActSchedule {
    /// By time, and in authored order where times are equal.
    ActDataList ActDataListTime;
    /// In authored order.
    OrderedMap<std::string, ActDataList> ActDataListEvent;
    /// The acts of each point by their offset, and in authored order where offsets are equal.
    OrderedMap<std::string, ActDataList> ActDataListPoint;
};

/// A skill as a file: a named list of acts. docs/tools.md tells how to write one.
class ActSetData : public Asset {
public:
    static void Describe(Fields& fields);

    void AddActData(std::shared_ptr<ActData> actData) { AllActData.push_back(std::move(actData)); }
    /// Forgets all that was parsed, in the acts too.
    void Clear();
    /// Of all acts, enabled or not: each key once, in the order first met.
    std::vector<std::string> GetAllExternalPropertyKeys() const;

    /// The name by which the set is started; the file's name does not count.
    std::string Name;
    /// The time scale of animations that name none of their own.
    Act::SpeedControlType SCType = Act::SpeedControlType::SCT_CONSTANT;
    /// In authored order.
    ActDataList AllActData;
    /// A note for authors.
    std::string Description;

    /// Never null. Each parse makes a new one, so a running set keeps the one it began with, even beyond this asset.
    std::shared_ptr<const ActSchedule> Schedule = std::make_shared<ActSchedule>();
};

}  // namespace Qelt

template <>
struct FieldCodec<std::shared_ptr<Qelt::ActData>> {
    static void Read(std::shared_ptr<Qelt::ActData>& act, const Json& json, FieldReader& reader);
    static Json Write(const std::shared_ptr<Qelt::ActData>& act);
};
