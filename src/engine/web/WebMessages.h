#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Bytes.h"

/// Pairs of name and value: headers, or the fields of a form.
using WebFields = std::vector<std::pair<std::string, std::string>>;

/// A request. The URL begins with http://, https:// or file://.
struct WebQuery {
    std::string url;

    /// If there is a body, even an empty one, the request is a POST.
    std::optional<Bytes> body;
    WebFields headers;

    /// Limits the duration of the whole request, in real time; 0 for no limit.
    float timeoutSeconds = 0;

    /// The request fails if no data is transferred for this many seconds. A long request also fails if its average
    /// speed is very low. 0 disables both checks.
    float stallSeconds = 15;
    size_t maxAnswerSize = 256 << 20;

    /// The expected size of the answer, or 0. Used only to compute `TransferProgress::download` if the server sends no
    /// Content-Length.
    int64_t expectedSize = 0;

    static WebQuery Get(std::string url) { return {.url = std::move(url)}; }
    static WebQuery Post(std::string url, ByteView body, std::string contentType);
    static WebQuery PostForm(std::string url, const WebFields& fields);
};

struct WebAnswer {
    /// Describes why there is no complete answer; empty if there is one. For a web address, the text may contain the
    /// host, but not the path or the query.
    std::string networkError;
    /// True if the answer exceeds the query's `maxAnswerSize`.
    bool isTooLarge = false;

    /// 0 if there is no answer. 200 for a local file, 404 for a missing local file.
    int status = 0;
    WebFields headers;
    Bytes body;

    bool IsNetworkError() const { return !networkError.empty(); }

    bool IsHttpError() const { return !IsNetworkError() && (status < 200 || status > 299); }

    /// Describes the network error or the HTTP error; empty on success.
    std::string Error() const;

    /// Ignores the case of `name`.
    std::optional<std::string> Header(std::string_view name) const;
    std::string Text() const;
};
