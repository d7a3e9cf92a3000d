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

/// Handles the events of one stage and queues the next stage. Ignores events unless `GSSwitchMgr::IsInCharge` is true
/// for its stage, so that early, repeated and late events queue nothing.
class GSHandler : public IGSHandler {
public:
    /// `stage` must outlive the handler.
    GSHandler(const IGState& stage, const std::vector<TEventType>& eventTypes);
    GSHandler(const GSHandler&) = delete;
    GSHandler& operator=(const GSHandler&) = delete;
    ~GSHandler() override;

    void Handler(TEventType type, const EventArgs& args) override;
    void Dispose() final;
};

/// The handler of a stage that needs no events.
class HLNone final : public GSHandler {
public:
    explicit HLNone(const IGState& stage) : GSHandler(stage, {}) {}
};
