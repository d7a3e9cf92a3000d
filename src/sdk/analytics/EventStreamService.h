#pragma once

#include <filesystem>

#include "base/Result.h"
#include "engine/object/Callback.h"
#include "sdk/analytics/IdentityPool.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// The interface of the event stream service, used by `KinesisAnalyticsProxy`. This default implementation sends
/// nothing: it appends each record as a JSON line to a file and reports a failure. It removes the device's identifiers
/// from the data, because the device identifier is a login credential.
class EventStreamService : public OutsideService<EventStreamService> {
public:
    struct Record {
        std::string streamName;
        std::string partitionKey;
        std::string data;
    };

    struct Receipt {
        std::string sequenceNumber;
        std::string shardId;
        int httpStatus = 0;
    };

    /// When the file has reached this size, it is renamed to "<file>.old" and a new file is started.
    static constexpr size_t kMaxFileSize = 4 << 20;

    /// The file with the records, readable only by its owner.
    static std::filesystem::path RecordFile();

    /// Returns true if the service accepts records.
    virtual bool Open(const IdentityPool& pool, bool debugMode);
    /// Must not wait for the network. `done` may be called on any thread.
    virtual void Put(const Record& record, Callback<const Result<Receipt>&> done);
};

}  // namespace Qelt
