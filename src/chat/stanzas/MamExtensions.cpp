/*
 * Builds the IQ requests that fetch one page of a message archive. Each page request puts a data
 * form, which filters the messages, and a result set, which limits the page, into one `MamQuery`.
 * A position given as a message id goes into the result set, a position given as a time into the
 * form.
 */
#include "chat/stanzas/MamExtensions.h"

#include "chat/stanzas/MamElements.h"

namespace Qelt::Chat {
namespace {

XmlElement FormField(const char* name, std::string value) {
    return {.name = "field", .attributes = {{"var", name}}, .children = {{.name = "value", .text = std::move(value)}}};
}

XmlElement QueryForm() {
    // The hidden field tells the server what kind of form this is. Its value is the namespace of
    // the query itself.
    XmlElement formType = FormField("FORM_TYPE", Mam::kNamespace);
    formType.attributes.emplace_back("type", "hidden");
    return {.name = "x", .attributes = {{"xmlns", "jabber:x:data"}, {"type", "submit"}}, .children = {formType}};
}

XmlElement ResultSet(int count) {
    return {.name = "set",
            .attributes = {{"xmlns", "http://jabber.org/protocol/rsm"}},
            .children = {{.name = "max", .text = std::to_string(count)}}};
}

}  // namespace

XmlElement MamExtensions::CreateQueryArchiveIq(const std::string& with, const std::string& messageID,
                                               bool afterThisMessage, int count, const std::string& queryID,
                                               const std::string& stanzaID) {
    XmlElement page = ResultSet(count);
    // "before" gives the messages directly ahead of the id: in an archive of 1 to 10, "before" 8
    // with a count of 3 gives 5, 6 and 7.
    page.children.push_back({.name = afterThisMessage ? "after" : "before", .text = messageID});
    return Stanza::Iq("set", stanzaID, with, Mam::MamQuery{queryID, {QueryForm(), page}}.ToElement());
}

XmlElement MamExtensions::CreateQueryArchiveIq(const std::string& with, DateTime timeStamp, bool afterTimeStamp,
                                               int count, const std::string& queryID, const std::string& stanzaID) {
    XmlElement form = QueryForm();
    // The text declares UTC with its final "Z", so a local time would move the position.
    form.children.push_back(
        FormField(afterTimeStamp ? "start" : "end", timeStamp.ToString("yyyy-MM-ddTHH:mm:ss.fffZ")));
    // A page starts at the oldest match by default. That is right after "start", but with "end" it
    // would be the beginning of the archive instead of the messages next to the time.
    XmlElement page = ResultSet(count);
    // An empty "before" requests the last page.
    if (!afterTimeStamp) page.children.push_back({.name = "before"});
    return Stanza::Iq("set", stanzaID, with, Mam::MamQuery{queryID, {form, page}}.ToElement());
}

// A "get" with an empty query asks for the form of supported fields. Without an address, the
// user's own server answers.
std::future<XmlElement> MamExtensions::RequestSupportedQueryField(StanzaSender& sender) {
    return sender.SendIq(Stanza::Iq("get", Stanza::NewId(), std::nullopt, Mam::MamQuery().ToElement()));
}

}  // namespace Qelt::Chat
