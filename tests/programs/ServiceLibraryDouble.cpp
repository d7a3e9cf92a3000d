// Replaces the native service library in tests. Has all its functions, records the last call with its arguments, and
// calls the result handlers when the test requests it.

#include <cstdint>
#include <string>
#include <thread>

namespace {

using Text = const char*;
using Handler = void (*)(Text requestId, Text result);

// Holds the function's name without its prefix, then the arguments, each after a space. Texts
// returned to the caller point into this string, so they are valid only until the next recorded
// call.
std::string lastCall;
int32_t verdict = 1;
// Null until the matching SetResultHandler is called, which a test must do before it requests an
// answer.
Handler authHandler = nullptr;
Handler gatewayHandler = nullptr;

// A null argument is shown as "(null)", so that a test can tell it from an empty text. The
// overloads let Note accept texts and numbers alike.
std::string Shown(Text text) { return text ? text : "(null)"; }
std::string Shown(int32_t number) { return std::to_string(number); }

// Records a call and returns the verdict. The array size of "CS_ZORV" is 8, its seven characters
// and the final zero, so the cut also removes the underscore that follows the prefix.
// CS_ZORV_Auth_AccountLink with "7" and null thus becomes "Auth_AccountLink 7 (null)".
int32_t Note(std::string entry, auto... arguments) {
    lastCall = ((entry.substr(sizeof "CS_ZORV")) + ... + (" " + Shown(arguments)));
    return verdict;
}

// For functions that return a text, the record of the call is itself the result. The call is
// recorded even if the verdict turns the result into null.
Text Echo(Text entry, auto... arguments) {
    Note(entry, arguments...);
    return verdict ? lastCall.c_str() : nullptr;
}

}  // namespace

extern "C" {

Text Double_LastCall() { return lastCall.c_str(); }
/// Sets the return value of later requests. With 0, functions that return a text return null.
void Double_SetVerdict(int32_t value) { verdict = value; }
// These call the handler on another thread and wait for it.
void Double_AnswerAuth(Text requestId, Text result) { std::thread(authHandler, requestId, result).join(); }
// Since the thread is joined, both texts need to live only until this call returns, and the
// handler's effects are then visible to the test.
void Double_AnswerGateway(Text requestId, Text result) { std::thread(gatewayHandler, requestId, result).join(); }

// Stores the handler without recording the call, so lastCall still shows the request before it.
void CS_ZORV_Auth_SetResultHandler(Handler handler) { authHandler = handler; }
Text CS_ZORV_Auth_GetResult(int32_t zero) { return Echo(__func__, zero); }
// Like the functions below, this passes __func__, so the recorded name follows the exported one.
// Renaming a function changes what the tests read.
int32_t CS_ZORV_Auth_Authorize(Text a, Text b, Text c, Text d) { return Note(__func__, a, b, c, d); }
int32_t CS_ZORV_Auth_ExternAuthorize(Text a, Text b, Text c, Text d) { return Note(__func__, a, b, c, d); }
int32_t CS_ZORV_Auth_VerifyThirdParty(Text a, Text b, Text c, Text d) { return Note(__func__, a, b, c, d); }
int32_t CS_ZORV_Auth_AuthorizeAnonymous(Text a, Text b, Text c, Text d, Text e, Text f, Text g) {
    return Note(__func__, a, b, c, d, e, f, g);
}
// Without arguments the record is the bare name, "Auth_PictureCode".
int32_t CS_ZORV_Auth_PictureCode() { return Note(__func__); }
int32_t CS_ZORV_Auth_AccountLink(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Auth_AccountUnlink(Text a, Text b) { return Note(__func__, a, b); }

void CS_ZORV_Gateway_SetResultHandler(Handler handler) { gatewayHandler = handler; }
Text CS_ZORV_Gateway_GetResult(int32_t zero) { return Echo(__func__, zero); }
int32_t CS_ZORV_Gateway_GetCharacters(Text a) { return Note(__func__, a); }
int32_t CS_ZORV_Gateway_GetCharactersThirdParty(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Gateway_CreateCharacter(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Gateway_DelCharacter(Text a, Text b, Text c) { return Note(__func__, a, b, c); }
int32_t CS_ZORV_Gateway_CharacterLogin(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Gateway_CharacterEnable(Text a) { return Note(__func__, a); }
int32_t CS_ZORV_Gateway_CharacterTransfer(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Gateway_CharacterForbid(Text a) { return Note(__func__, a); }
int32_t CS_ZORV_Gateway_CharacterAllow(Text a) { return Note(__func__, a); }
int32_t CS_ZORV_Gateway_AccountReset(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Gateway_GetGameServers() { return Note(__func__); }
int32_t CS_ZORV_Gateway_CharacterVerify(Text a, Text b) { return Note(__func__, a, b); }
int32_t CS_ZORV_Gateway_MetainfoUpdate(Text a, Text b) { return Note(__func__, a, b); }

int32_t CS_ZORV_Services_Init(Text a, Text b, Text c, Text d, Text e, Text f, Text g) {
    return Note(__func__, a, b, c, d, e, f, g);
}
// The returned address is the record, for example "Services_GetServiceAddress chat 0" for the name
// "chat", which shows a test that the arguments arrived and the result came back.
Text CS_ZORV_Services_GetServiceAddress(Text name, int32_t zero) { return Echo(__func__, name, zero); }
// Returns nothing, so the verdict has no effect here, but the call is recorded.
void CS_ZORV_Services_SetGameServerId(Text id) { Note(__func__, id); }
void CS_ZORV_Services_SetLogLevel(int32_t level) { Note(__func__, level); }

}  // extern "C"
