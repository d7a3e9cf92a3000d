/*
 * Passes single events to the event stream service and logs what became of them. `Init` builds the
 * identity pool with `PoolOf` and opens the service; until that succeeds, `TraceEvent` logs an
 * error and drops the event. The outcome of a record reaches `LogOutcome` separately, possibly on
 * another thread.
 */
#include "sdk/analytics/KinesisAnalyticsProxy.h"

#include <atomic>

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"
#include "sdk/analytics/EventStreamService.h"
#include "sdk/log/FoundationLogger.h"

namespace Qelt {

namespace {

const StartupHook kEventStreamBootstrap(StartupHook::Moment::BeforeFirstScene, KinesisAnalyticsProxy::BootstrapInit);

// Atomic because `Init` writes it while `LogOutcome` may read it through `DebugKinesis` on another
// thread.
std::atomic<bool> gDebugMode = false;

void LogOutcome(const Result<EventStreamService::Receipt>& receipt) {
    const auto log = KinesisAnalyticsProxy::DebugKinesis;
    // Must come first, because the lines below read the receipt, which exists only on success.
    if (!receipt) return log("Faild put record with Exception: " + receipt.Error());
    log(Format("Successfully put record with sequence number: {0} \n shareId {1}", receipt->sequenceNumber,
               receipt->shardId));
    log(Format("Successfully put record with sequence HttpStatusCode: {0}", receipt->httpStatus));
}

}  // namespace

void KinesisAnalyticsProxy::BootstrapInit() {
    // A local static is initialised only once, even if several threads call this.
    static Immortal<KinesisAnalyticsProxy> proxy;
    *proxy;
}

void KinesisAnalyticsProxy::DebugKinesis(const std::string& msg) {
    if (gDebugMode) D::Error(msg);
}

KinesisAnalyticsProxy::KinesisAnalyticsProxy() : IdentityPoolProxy(Analytics::Mode::Kinesis) { Register(*this); }

void KinesisAnalyticsProxy::Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) {
    // Set before the test of `open_`, so that a repeated `Init` can still switch debug mode on or
    // off.
    gDebugMode = arguments.debugMode;
    if (open_) {
        DebugKinesis("InitKinesis KinesisClient != null Aready Init?");
        return cb(SDKResultCode::OK, "", {});
    }
    const Result<IdentityPool> pool = PoolOf("InitKinesis", arguments.first, arguments.second);
    if (!pool) return ReportInitFailure(cb, pool.Error());
    // If this fails, `open_` stays false and a later `Init` tries again.
    open_ = EventStreamService::Current().Open(*pool, arguments.debugMode);
    cb(open_ ? SDKResultCode::OK : SDKResultCode::Error, "", {});
}

// An event without a parameter goes to the stream "default" with empty data.
void KinesisAnalyticsProxy::TraceEvent(const std::string& name) { TraceEvent(name, KinesisDefaultSource, ""); }

void KinesisAnalyticsProxy::TraceEvent(const std::string& name, const std::string& stream, const std::string& value) {
    if (!open_) return D::Error("TraceEventKinesis name: {0} Kinesis not init?", name);
    // Do not log the value, which may contain the device identifier.
    DebugKinesis(Format("TraceEventKinesis name: {0}  parameterName {1} value:{2}", name, stream,
                        Zorv::FoundationLogger::kWithheld));
    // Keeps a standard exception from the service away from the caller, so a lost event does not
    // interrupt the code that reports it.
    try {
        EventStreamService::Current().Put({.streamName = stream, .partitionKey = name, .data = value}, LogOutcome);
    } catch (const std::exception& error) {
        D::Error("TraceEventKinesis name: {0} Exception: {1}", name, error.what());
    }
}

}  // namespace Qelt
