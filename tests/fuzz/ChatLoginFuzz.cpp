// The children of an XML element are the server's messages during a chat login. The id "0" is replaced by the id of the
// client's last request.

#include "chat/connection/XmppLogin.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using Qelt::Chat::XmppLogin;
    Result<XmlElement> words = XmlElement::Parse(AsText({data, size}));
    if (!words) return 0;

    XmppLogin login({.userName = "one", .domain = "chat.test", .password = "test"}, /*mayDoWithoutTls=*/true);
    std::string requestId;
    for (XmlElement& word : words->children) {
        for (auto& [name, value] : word.attributes) {
            if (name == "id" && value == "0") value = requestId;
        }
        const Result<XmppLogin::Answer> answer = login.OnElement(word);
        if (!answer || answer->then == XmppLogin::Then::BeginSession) return 0;
        if (!answer->xml.empty()) requestId = XmlElement::Parse(answer->xml)->Attribute("id").value_or("");
    }
    return 0;
}
