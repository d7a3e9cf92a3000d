#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"

/// Reports clicks, loading steps and game events to the analytics.
class BILog {
public:
    /// Despite its name, this switches all reports on or off.
    static inline bool IsDebug = true;

    static void UserClick(const std::string& controlID, const std::string& fromPageID, const std::string& toPageID,
                          const std::vector<std::string>& args = {});
    /// Reports a step of the first-time experience: the loading and the tutorial.
    static void UserFte(const std::string& taskId, const std::string& taskType,
                        const std::vector<std::string>& args = {});

    static void UserEvent(const std::string& eventName, const OrderedMap<std::string, int>& parameters);
    static void UserEvent(const std::string& eventName, const OrderedMap<std::string, std::string>& parameters);
    static void UserEvent(const std::string& eventName, const std::string& jsonParamter);
};
