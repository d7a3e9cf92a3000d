#pragma once

#include <memory>

#include "act/actors/SpeedControlType.h"
#include "act/data/ActData.h"
#include "base/OrderedMap.h"
#include "engine/object/Asset.h"

namespace Qelt {

using ActDataList = std::vector<std::shared_ptr<ActData>>;

/// The enabled and valid acts of a set, grouped by the kind of their start (see `ActData::RawStartTime`).
struct ActSchedule {
    /// Sorted by time. Acts with equal times keep the order of the file.
    ActDataList ActDataListTime;
    /// The acts of each event, in the order of the file.
    OrderedMap<std::string, ActDataList> ActDataListEvent;
    /// The acts of each point, sorted by `StartPointOffset`. A point is a time that the caller passes as an argument.
    /// Acts with equal offsets keep the order of the file.
    OrderedMap<std::string, ActDataList> ActDataListPoint;
};

/// A skill as stored in a file: a named list of acts. docs/tools.md explains how to write a skill.
class ActSetData : public Asset {
public:
    static void Describe(Fields& fields);

    void AddActData(std::shared_ptr<ActData> actData) { AllActData.push_back(std::move(actData)); }
    /// Clears the schedule and the parsed properties of all acts.
    void Clear();
    /// Returns the text after "#" of each property value and start time that begins with "#", without duplicates.
    /// Includes disabled acts.
    std::vector<std::string> GetAllExternalPropertyKeys() const;

    /// The name for `ActMgr::StartActSet`. The name of the file is not used.
    std::string Name;
    /// The time scale of animations without the property "speed_factor".
    Act::SpeedControlType SCType = Act::SpeedControlType::SCT_CONSTANT;
    ActDataList AllActData;
    std::string Description;

    /// Never null. Each parse creates a new schedule. Running sets keep the old schedule, even after this asset is
    /// destroyed.
    std::shared_ptr<const ActSchedule> Schedule = std::make_shared<ActSchedule>();
};

}  // namespace Qelt

template <>
struct FieldCodec<std::shared_ptr<Qelt::ActData>> {
    static void Read(std::shared_ptr<Qelt::ActData>& act, const Json& json, FieldReader& reader);
    static Json Write(const std::shared_ptr<Qelt::ActData>& act);
};
