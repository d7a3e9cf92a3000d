/*
 * Builds the query element of an archive request and reads the elements that carry archived
 * messages. `Result::In` goes from the wrapper to the result, the forwarded element and the delay,
 * whose stamp `ParseStamp` turns into a `DateTime`. A missing `result` means there is nothing to
 * return, while missing elements further inside only leave members empty. The message is not
 * copied, so the wrapper must outlive the `Result`.
 */
#include "chat/stanzas/MamElements.h"

#include <algorithm>
#include <chrono>

namespace Qelt::Chat::Mam {
namespace {

/// Returns whether `text` matches `shape`, in which a 0 stands for any digit.
bool HasShape(std::string_view text, std::string_view shape) {
    // Texts of different lengths are unequal too, so after a match the caller can read at fixed
    // positions.
    return std::ranges::equal(text, shape, [](char letter, char wanted) {
        return wanted == '0' ? letter >= '0' && letter <= '9' : letter == wanted;
    });
}

// The characters must already be checked to be digits, because `stoi` throws if it finds no
// number.
int NumberAt(std::string_view text, size_t start, size_t digits) {
    return std::stoi(std::string(text.substr(start, digits)));
}

// A missing zone counts as UTC. "-05:30" gives -(5 * 60 + 30) = -330 minutes.
std::optional<std::chrono::minutes> ZoneOffset(std::string_view zone) {
    if (zone.empty() || zone == "Z") return std::chrono::minutes(0);
    if (!HasShape(zone, "+00:00") && !HasShape(zone, "-00:00")) return std::nullopt;
    const std::chrono::minutes offset(NumberAt(zone, 1, 2) * 60 + NumberAt(zone, 4, 2));
    return zone[0] == '-' ? -offset : offset;
}

/// Parses a time of XEP-0082, such as "2026-01-31T12:00:00.5Z". The fraction and the time zone are optional.
std::optional<DateTime> ParseStamp(std::string_view text) {
    using namespace std::chrono;
    using Ticks = duration<int64_t, std::ratio<1, 10'000'000>>;
    constexpr std::string_view kShape = "0000-00-00T00:00:00";
    // A tick is a ten-millionth of a second, so seven decimal digits make up one second's
    // fraction.
    constexpr size_t kTickDigits = 7;

    if (!HasShape(text.substr(0, kShape.size()), kShape)) return std::nullopt;
    const year_month_day date = year(NumberAt(text, 0, 4)) / NumberAt(text, 5, 2) / NumberAt(text, 8, 2);
    const hours hour(NumberAt(text, 11, 2));
    const minutes minute(NumberAt(text, 14, 2));
    const seconds second(NumberAt(text, 17, 2));
    text.remove_prefix(kShape.size());

    std::string fraction;
    if (text.starts_with('.')) {
        // If digits run to the end of the text, the search returns `npos`, and `npos - 1` as a
        // length still takes everything that is left.
        fraction = text.substr(1, text.find_first_not_of("0123456789", 1) - 1);
        text.remove_prefix(1 + fraction.size());
    }
    // Filling up or cutting to seven digits turns the fraction into ticks: ".5" becomes "5000000",
    // and an eighth digit is dropped. Without a fraction, the zeros give `stoi` something to read.
    fraction.resize(kTickDigits, '0');

    const std::optional<minutes> offset = ZoneOffset(text);
    // Second 60 is accepted for leap seconds and counts as the start of the next minute.
    if (!date.ok() || hour >= 24h || minute >= 60min || second > 60s || !offset) return std::nullopt;
    // Subtracting the offset leads to UTC: 12:00 at +02:00 becomes 10:00.
    const Ticks sinceEpoch = sys_days(date).time_since_epoch() + hour + minute + second - *offset;
    const int64_t ticks = DateTime::kUnixEpochTicks + sinceEpoch.count() + std::stoi(fraction);
    return ticks < 0 ? std::nullopt : std::optional(DateTime{ticks});
}

}  // namespace

XmlElement MamQuery::ToElement() const {
    XmlElement query{.name = "query", .attributes = {{"xmlns", kNamespace}}, .children = children};
    if (QueryID) query.attributes.emplace_back("queryid", *QueryID);
    return query;
}

std::optional<Result> Result::In(const XmlElement& wrapper) {
    const XmlElement* result = Stanza::Find(&wrapper, "result", kNamespace);
    if (!result) return std::nullopt;
    const XmlElement* forwarded = Stanza::Find(result, "forwarded", "urn:xmpp:forward:0");
    const XmlElement* delay = Stanza::Find(forwarded, "delay", "urn:xmpp:delay");
    // A missing `stamp` becomes an empty text, which `ParseStamp` refuses like a malformed one.
    return Result{.ID = result->Attribute("id"),
                  .queryid = result->Attribute("queryid"),
                  .message = forwarded ? forwarded->Child("message") : nullptr,
                  .stamp = delay ? ParseStamp(delay->Attribute("stamp").value_or("")) : std::nullopt};
}

std::optional<Archived> Archived::In(const XmlElement& message) {
    const XmlElement* archived = Stanza::Find(&message, "archived", "urn:xmpp:mam:tmp");
    return archived ? std::optional(Archived{archived->Attribute("id")}) : std::nullopt;
}

}  // namespace Qelt::Chat::Mam
