/*
 * Converts the cached characters between memory and the JSON text in the stored settings.
 * `Describe` names the members for both directions, and the codec stores the action as a number.
 * Parsing returns the first failure as an error, so a caller gets either the whole list or none of
 * it.
 */
#include "app/login/CharacterData.h"

#include "base/Describe.h"

template <>
struct FieldCodec<CharacterAction> {
    static void Read(CharacterAction& action, const Json& json, FieldReader&) {
        const int64_t number = json.AsInteger();
        // `None` is 0 and `LoginServer` is 4, so 4 is accepted, while -1 and 5 are refused before
        // the cast. `LoginServer` must stay the last action, because it is the upper limit.
        if (number < 0 || number > static_cast<int>(CharacterAction::LoginServer)) {
            throw JsonTypeError("there is no such action");
        }
        action = static_cast<CharacterAction>(number);
    }
    static Json Write(CharacterAction action) { return static_cast<int>(action); }
};

namespace {

constexpr std::string_view kListMember = "Account_List";

}  // namespace

// These names are the keys in the stored text. Changing one would lose that value from lists that
// are already saved.
void CharacterData::Describe(Fields& fields) {
    fields.Field("username", &CharacterData::username);
    fields.Field("level", &CharacterData::level);
    fields.Field("AvatarCfgID", &CharacterData::AvatarCfgID);
    fields.Field("headFrameID", &CharacterData::headFrameID);
    fields.Field("headurl", &CharacterData::headurl);
    fields.Field("logintype", &CharacterData::logintype);
    fields.Field("passport", &CharacterData::passport);
    fields.Field("password", &CharacterData::password);
    fields.Field("power", &CharacterData::power);
    fields.Field("serverid", &CharacterData::serverid);
    fields.Field("servername", &CharacterData::servername);
    fields.Field("playerid", &CharacterData::playerid);
    fields.Field("lastlogintime", &CharacterData::lastlogintime);
    fields.Field("action", &CharacterData::action);
}

Result<AccountSaveData> AccountSaveData::Parse(std::string_view json) {
    const Result<Json> document = Json::Parse(json);
    if (!document) return Failure{document.Error()};
    const auto characters = FromJson<std::vector<CharacterData>>((*document)[kListMember]);
    if (!characters) return Failure{characters.Error()};

    AccountSaveData data;
    for (const CharacterData& character : *characters) {
        data.Account_List.push_back(std::make_shared<CharacterData>(character));
    }
    return data;
}

std::string AccountSaveData::ToString() const {
    Json::Array characters;
    for (const CharacterPtr& character : Account_List) characters.push_back(ToJson(*character));
    return Json(Json::Members{{std::string(kListMember), std::move(characters)}}).ToString();
}
