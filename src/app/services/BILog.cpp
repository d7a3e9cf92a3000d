#include "app/services/BILog.h"

#include "app/services/SDK.h"
#include "base/Json.h"

namespace {

template <class Value>
std::string ParametersText(const OrderedMap<std::string, Value>& parameters) {
    return parameters.IsEmpty() ? "" : Json(Json::Members(parameters.begin(), parameters.end())).ToString();
}

}  // namespace

void BILog::UserClick(const std::string& controlID, const std::string& fromPageID, const std::string& toPageID,
                      const std::vector<std::string>& args) {
    if (IsDebug)
        SDK::I().TraceEvent(controlID, fromPageID, toPageID, /*responseTime=*/"", /*responseStatus=*/"200", args);
}

void BILog::UserFte(const std::string& taskId, const std::string& taskType, const std::vector<std::string>& args) {
    if (IsDebug) SDK::I().TraceFTEEvent(taskId, taskType, args);
}

void BILog::UserEvent(const std::string& eventName, const OrderedMap<std::string, int>& parameters) {
    UserEvent(eventName, ParametersText(parameters));
}

void BILog::UserEvent(const std::string& eventName, const OrderedMap<std::string, std::string>& parameters) {
    UserEvent(eventName, ParametersText(parameters));
}

void BILog::UserEvent(const std::string& eventName, const std::string& jsonParamter) {
    if (IsDebug) SDK::I().TraceEventEvent(eventName, jsonParamter);
}
