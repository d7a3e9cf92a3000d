#pragma once

#include "sdk/bridges/ServiceLibrary.h"

namespace Zorv {

/// Manages characters and game servers with the `ServiceLibrary`. The results of requests are passed to the result
/// handler later, in the library's own format.
class Gateway {
public:
    using Text = ServiceLibrary::Text;
    using ResultHandler = ServiceLibrary::ResultHandler;

    static constexpr char RequestIdGetCharacters[] = "GATEWAY_GET_CHARACTERS";
    static constexpr char RequestIdGetCharactersThirdParty[] = "GATEWAY_GET_CHARACTERS_3RD_PARTY";
    static constexpr char RequestIdCreateCharacter[] = "GATEWAY_CREATE_CHARACTER";
    static constexpr char RequestIdDelCharacter[] = "GATEWAY_DELETE_CHARACTER";
    static constexpr char RequestIdCharacterLogin[] = "GATEWAY_CHARACTER_LOGIN";
    static constexpr char RequestIdCharacterEnable[] = "GATEWAY_CHARACTER_ENABLE";
    static constexpr char RequestIdCharacterTransfer[] = "GATEWAY_CHARACTER_TRANSFER";
    static constexpr char RequestIdCharacterForbid[] = "GATEWAY_CHARACTER_FORBID";
    static constexpr char RequestIdCharacterAllow[] = "GATEWAY_CHARACTER_ALLOW";
    static constexpr char RequestIdAccountReset[] = "GATEWAY_ACCOUNT_RESET";
    static constexpr char RequestIdGetGameServers[] = "GATEWAY_GET_GAME_SERVERS";
    static constexpr char RequestIdCharacterVerify[] = "GATEWAY_CHARACTER_VERIFY";
    static constexpr char RequestIdMetainfoUpdate[] = "GATEWAY_METAINFO_UPDATE";

    static void SetResultHandler(ResultHandler handler);
    static std::string GetResult();

    static bool GetCharacters(const Text& accountId);
    static bool GetCharactersThirdParty(const Text& accessToken, const Text& accountId);
    static bool CreateCharacter(const Text& accountId, const Text& serverId);
    static bool DelCharacter(const Text& accountId, const Text& serverId, const Text& characterId);
    static bool CharacterLogin(const Text& serverId, const Text& characterId);
    static bool CharacterEnable(const Text& characterId);
    static bool CharacterTransfer(const Text& characterId, const Text& serverId);
    static bool CharacterForbid(const Text& characterId);
    static bool CharacterAllow(const Text& characterId);
    static bool AccountReset(const Text& characterId, const Text& serverId);
    static bool GetGameServers();
    static bool CharacterVerify(const Text& gameId, const Text& characterId);
    static bool MetainfoUpdate(const Text& characterId, const Text& metainfo);
};

}  // namespace Zorv
