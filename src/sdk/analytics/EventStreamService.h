#pragma once

#include <filesystem>

#include "base/Result.h"
#include "engine/object/Callback.h"
#include "sdk/analytics/IdentityPool.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// What `KinesisAnalyticsProxy` needs of the stream service. As it stands here it sends nothing: it appends each record
/// to a file, as one line of JSON, and gives no receipt for it. The device identifier logs its owner in, so it and
/// the device's other identifiers are withheld from that file.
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

    /// A file that has reached this size is moved aside, over the one that was moved aside before.
    static constexpr size_t kMaxFileSize = 4 << 20;

    /// The file to which the records are appended. Only its owner can read it.
    static std::filesystem::path RecordFile();

    /// Whether records can be put from now on.
    virtual bool Open(const IdentityPool& pool, bool debugMode);
    /// Must not wait for the network. `done` may run on any thread.
    virtual void Put(const Record& record, Callback<const Result<Receipt>&> done);
};

}  // namespace Qelt
