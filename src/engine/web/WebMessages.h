#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Bytes.h"

/// Names with their values, in order: headers, or the fields of a form.
using WebFields = std::vector<std::pair<std::string, std::string>>;

/// What to ask of a server. The URL begins with http://, https:// or file://.
struct WebQuery {
    std::string url;

    /// With a body, even an empty one, the request is a POST.
    std::optional<Bytes> body;
    WebFields headers;

    /// For the whole request, in real time; 0 for no limit.
    float timeoutSeconds = 0;

    /// The request fails when no byte has moved for this long; 0 for no limit.
    float stallSeconds = 15;
    size_t maxAnswerSize = 256 << 20;

    static WebQuery Get(std::string url) { return {.url = std::move(url)}; }
    static WebQuery Post(std::string url, ByteView body, std::string contentType);
    static WebQuery PostForm(std::string url, const WebFields& fields);
};

struct WebAnswer {
    /// Why no complete answer came; then there is no body. It names at most the host, never path or query.
    std::string networkError;
    /// Whether the answer is missing because it is larger than the query allows.
    bool isTooLarge = false;

    /// 0 if no answer came. A local file answers 200 or 404.
    int status = 0;
    WebFields headers;
    Bytes body;

    bool IsNetworkError() const { return !networkError.empty(); }

    /// A complete answer with a status other than success. Redirects have been followed by then.
    bool IsHttpError() const { return !IsNetworkError() && (status < 200 || status > 299); }

    /// The network error or the HTTP error in words; empty on success.
    std::string Error() const;

    /// In any letter case.
    std::optional<std::string> Header(std::string_view name) const;
    std::string Text() const;
};
