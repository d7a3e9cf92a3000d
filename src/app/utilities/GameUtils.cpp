/*
 * Finds the localised text for an error code through the name of its enum member.
 */
#include "app/utilities/GameUtils.h"

#include "base/Strings.h"
#include "core/localization/LocalizationMgr.h"
#include "protocol/messages/ErrCode.h"

std::string GameUtils::GetErrorCodeLocalization(int errCode) {
    // Lower case makes the prefix match however it is written: `ErrCodeAbc` gives the key
    // "LC_ERRCODE_abc".
    const std::string name = Strings::ToLower(EnumName(static_cast<cspb::ErrCode>(errCode)));
    return Qelt::Localization::LocalizationMgr::Get(Strings::ReplaceAll(name, "errcode", "LC_ERRCODE_"));
}
