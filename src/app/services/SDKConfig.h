#pragma once

#include <string>

/// What the game tells the analytics and attribution services about itself.
class SDKConfig {
public:
    /// Chooses the test streams and the debug mode of the SDK modules.
    static inline bool IsDebug = false;

    static constexpr char KinesisEventTableName[] = "user_click";
    static constexpr char KinesisEventFTETableName[] = "user_fte";
    static constexpr char KinesisEventEventTableName[] = "user_event";

    class KinesisData {
    public:
        static constexpr char game_cd[] = "1045";
        static constexpr char kinesisRegion[] = "us-west-2";

        static std::string kinesisPoolId();
        /// The stream that takes a table's records, and their partition key.
        static std::string kinesisResource(const std::string& tableName);
        static std::string kinesisEventName(const std::string& tableName);
    };

    /// The attribution service's event tokens, from the build configuration.
    class AdjustTraceEvent {
    public:
        /// A new user.
        static std::string DNU();
        static std::string Login();
        static std::string Purchase();
    };
};
