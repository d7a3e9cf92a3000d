/*
 * Builds POST queries and interprets answers. PostForm encodes its fields and delegates to Post.
 */
#include "engine/web/WebMessages.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "engine/web/Url.h"

WebQuery WebQuery::Post(std::string url, ByteView body, std::string contentType) {
    return {.url = std::move(url), .body = ToBytes(body), .headers = {{"Content-Type", std::move(contentType)}}};
}

WebQuery WebQuery::PostForm(std::string url, const WebFields& fields) {
    // The temporary query text lives until Post returns, so the view of it stays valid during the
    // call.
    return Post(std::move(url), AsBytes(Url::Query(fields)), "application/x-www-form-urlencoded");
}

std::string WebAnswer::Error() const { return IsHttpError() ? Format("HTTP status {0}", status) : networkError; }

std::optional<std::string> WebAnswer::Header(std::string_view name) const {
    for (const auto& [candidate, value] : headers) {
        // If a header occurs more than once, the first one wins.
        if (Strings::EqualIgnoringCase(candidate, name)) return value;
    }
    return std::nullopt;
}

std::string WebAnswer::Text() const { return DecodeText(body); }
