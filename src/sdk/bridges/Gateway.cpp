#include "sdk/bridges/Gateway.h"

namespace Zorv {

void Gateway::SetResultHandler(ResultHandler handler) {
    ServiceLibrary::SetResultHandler<Gateway>("CS_ZORV_Gateway_SetResultHandler", std::move(handler));
}

std::string Gateway::GetResult() { return ServiceLibrary::InvokeForText("CS_ZORV_Gateway_GetResult"); }

bool Gateway::GetCharacters(const Text& accountId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_GetCharacters", accountId);
}

bool Gateway::GetCharactersThirdParty(const Text& accessToken, const Text& accountId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_GetCharactersThirdParty", accessToken, accountId);
}

bool Gateway::CreateCharacter(const Text& accountId, const Text& serverId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CreateCharacter", accountId, serverId);
}

bool Gateway::DelCharacter(const Text& accountId, const Text& serverId, const Text& characterId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_DelCharacter", accountId, serverId, characterId);
}

bool Gateway::CharacterLogin(const Text& serverId, const Text& characterId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CharacterLogin", serverId, characterId);
}

bool Gateway::CharacterEnable(const Text& characterId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CharacterEnable", characterId);
}

bool Gateway::CharacterTransfer(const Text& characterId, const Text& serverId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CharacterTransfer", characterId, serverId);
}

bool Gateway::CharacterForbid(const Text& characterId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CharacterForbid", characterId);
}

bool Gateway::CharacterAllow(const Text& characterId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CharacterAllow", characterId);
}

bool Gateway::AccountReset(const Text& characterId, const Text& serverId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_AccountReset", characterId, serverId);
}

bool Gateway::GetGameServers() { return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_GetGameServers"); }

bool Gateway::CharacterVerify(const Text& gameId, const Text& characterId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_CharacterVerify", gameId, characterId);
}

bool Gateway::MetainfoUpdate(const Text& characterId, const Text& metainfo) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Gateway_MetainfoUpdate", characterId, metainfo);
}

}  // namespace Zorv
