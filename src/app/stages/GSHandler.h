#pragma once

#include <vector>

#include "app/stages/IGState.h"
#include "net/events/EventArgs.h"
#include "net/events/TEventType.h"

class IGSHandler {
public:
    virtual ~IGSHandler() = default;
    virtual void Handler(TEventType type, const EventArgs& args) = 0;
    virtual void Dispose() = 0;
};

/// Listens to the events of one stage and queues the stage that follows. It is deaf while its stage is not in charge,
/// so an event that is early, doubled or late queues nothing.
class GSHandler : public IGSHandler {
public:
    /// The stage outlives its handler.
    GSHandler(const IGState& stage, const std::vector<TEventType>& eventTypes);
    GSHandler(const GSHandler&) = delete;
    GSHandler& operator=(const GSHandler&) = delete;
    ~GSHandler() override;

    void Handler(TEventType type, const EventArgs& args) override;
    void Dispose() final;
};

/// For a stage that queues its successor itself.
class HLNone final : public GSHandler {
public:
    explicit HLNone(const IGState& stage) : GSHandler(stage, {}) {}
};
