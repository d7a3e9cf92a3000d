/*
 * Writes a viewed message as bytes or as log text, and backs the checked cast in `As`. Log text
 * normally goes through JSON with secrets hidden; one login request has its own format, which
 * hides the token itself.
 */
#include "protocol/codec/MessageView.h"

#include <array>
#include <stdexcept>

#include "base/Format.h"
#include "protocol/codec/MessageJson.h"
#include "protocol/messages/Login.h"
#include "protocol/streams/CodedOutputStream.h"
#include "protocol/streams/MemoryStream.h"

namespace ProtoBuf {
namespace {

// Puts the placeholder where the token belongs, so `request.accessToken` is not read. An absent
// `cInfo` becomes empty text.
std::string TextOf(const cspb::CharacterLoginReq& request) {
    return Format("accessToken: {0}\naccountID: {1}\nserverID: {2}\nname: {3}\ncInfo: {4}\nplayerID: {5}\n",
                  kHiddenSecret, request.accountID, request.serverID, request.name,
                  request.cInfo ? request.cInfo->ToString() : "", request.playerID);
}

}  // namespace

Bytes MessageView::ToBytes() const {
    std::array<uint8_t, CodedOutputStream::DefaultBufferSize> buffer;
    MemoryStream output;
    CodedOutputStream writer(output, buffer, /*leaveOpen=*/true);
    Encode(writer);
    // Bytes still waiting in `buffer` must reach `output` before its content is moved out.
    writer.Flush();
    return std::move(output).Content();
}

std::string MessageView::ToString() const {
    if (const auto* request = TryAs<cspb::CharacterLoginReq>()) return TextOf(*request);
    return Format("{0} {1}", type_->name, MessageToJson(*this, Secrets::Hidden));
}

void MessageView::CheckType(const TypeInfo& wanted) const {
    if (type_ != &wanted) throw std::logic_error(Format("A {0} was used as a {1}", type_->name, wanted.name));
}

}  // namespace ProtoBuf
