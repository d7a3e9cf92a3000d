#pragma once

#include <string>

class SDKConfig {
public:
    /// If true, uses the test streams and the debug mode of the SDK modules.
    static inline bool IsDebug = false;

    static constexpr char KinesisEventTableName[] = "user_click";
    static constexpr char KinesisEventFTETableName[] = "user_fte";
    static constexpr char KinesisEventEventTableName[] = "user_event";

    class KinesisData {
    public:
        static constexpr char game_cd[] = "1045";
        static constexpr char kinesisRegion[] = "us-west-2";

        // For each kind of record: the stream, the test stream and the partition key.

        static constexpr char kinesisResource[] = "bi_client_user_click";
        static constexpr char kinesisResourceDev[] = "bi_client_test_user_click";
        static constexpr char kinesisEventName[] = "Kinesis_user_click";

        static constexpr char kinesisFTEResource[] = "bi_client_user_fte";
        static constexpr char kinesisFTEResourceDev[] = "bi_client_test_user_fte";
        static constexpr char kinesisFTEEventName[] = "Kinesis_user_fte";

        static constexpr char kinesisEventResource[] = "bi_client_user_event";
        static constexpr char kinesisEventResourceDev[] = "bi_client_test_user_event";
        static constexpr char kinesisEventEventName[] = "Kinesis_user_event";

        static std::string kinesisPoolId();
    };

    /// The event tokens of the attribution service, from the build configuration.
    class AdjustTraceEvent {
    public:
        /// The event for a new user.
        static std::string DNU();
        static std::string Login();
        static std::string Purchase();
    };
};
