#include "chat/connection/MyLoggingHandler.h"

#include "base/Strings.h"
#include "chat/utils/Logger.h"

namespace ConsoleClient {
namespace {

using Qelt::Chat::Logger;

constexpr std::string_view kSaslNamespace = "urn:ietf:params:xml:ns:xmpp-sasl";

/// Replaces each password by "***". For the element `<password>secret</password>`, `mark` is "<password", `opener` is
/// '>' and `closer` is '<'.
std::string Redact(std::string_view xml, std::string_view mark, char opener, char closer) {
    std::string redacted;
    for (size_t start; (start = xml.find(opener, xml.find(mark))) != xml.npos;) {
        const size_t end = std::min(xml.find(closer, start + 1), xml.size());
        redacted.append(xml.substr(0, start + 1)).append(end > start + 1 ? "***" : "");
        xml.remove_prefix(end);
    }
    return redacted.append(xml);
}

}  // namespace

void MyLoggingHandler::ChannelRead(const Context& ctx, std::string_view message) {
    if (Logger::IsEnabled() && !message.empty()) Logger::Log(Format(ctx, "RECV", AsBytes(message)));
}

void MyLoggingHandler::WriteAsync(const Context& ctx, std::string_view message) {
    if (Logger::IsEnabled()) Logger::Log(Format(ctx, "SEND", AsBytes(message)));
}

std::string MyLoggingHandler::Format(const Context& /*ctx*/, std::string_view eventName, ByteView data) {
    const std::string_view xml = AsText(data);
    const std::string head = std::string(eventName) + ": ";
    if (Strings::Contains(xml, kSaslNamespace)) return head;
    // A request to enter a room has the password in an element. An invitation may have the password in an attribute.
    return head + Redact(Redact(xml, "<password", '>', '<'), " password=\"", '"', '"');
}

std::string MyLoggingHandler::Format(const Context& ctx, std::string_view eventName) {
    return ::Format("{0} {1}", ctx.channel, eventName);
}

std::string MyLoggingHandler::Format(const Context& ctx, std::string_view eventName, const FormatArgument& arg) {
    return Format(ctx, eventName) + ": " + arg.Text();
}

}  // namespace ConsoleClient
