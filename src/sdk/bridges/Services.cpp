#include "sdk/bridges/Services.h"

namespace Zorv {

bool Services::Init(const Text& env, const Text& dataCenter, const Text& ilvoURL, const Text& serviceList,
                    const Text& scopes, const Text& clientId, const Text& deviceId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Services_Init", env, dataCenter, ilvoURL, serviceList, scopes,
                                         clientId, deviceId);
}

std::string Services::GetServiceAddress(const Text& serviceName) {
    return ServiceLibrary::InvokeForText("CS_ZORV_Services_GetServiceAddress", serviceName);
}

void Services::SetGameServerId(const Text& gameServerId) {
    ServiceLibrary::Invoke("CS_ZORV_Services_SetGameServerId", gameServerId);
}

void Services::SetLogLevel(int32_t level) { ServiceLibrary::Invoke("CS_ZORV_Services_SetLogLevel", level); }

}  // namespace Zorv
