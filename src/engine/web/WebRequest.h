#pragma once

#include "engine/tasks/Operation.h"
#include "engine/web/WebTransfer.h"

/// A request and its answer. Each request has a separate thread, so a slow server does not delay other requests.
///
///     const auto request = WebRequest::Send({.url = url, .timeoutSeconds = 3});
///     co_await request;
///     if (request->Error().empty()) Use(request->Answer().Text());
///
/// `Error` is set for network errors and HTTP errors. `Answer().IsNetworkError()` distinguishes them.
class WebRequest final : public Operation {
public:
    static std::shared_ptr<WebRequest> Send(WebQuery query);
    static std::shared_ptr<WebRequest> Get(std::string url) { return Send(WebQuery::Get(std::move(url))); }

    /// The downloaded fraction; 0 while the size is unknown, 1 when the answer is complete.
    float Progress() const override { return progress_.download; }
    float UploadProgress() const { return progress_.upload; }
    int64_t DownloadedBytes() const { return progress_.downloadedBytes; }

    /// Throws if the request is not done. The caller may move the body out of the answer.
    WebAnswer& Answer();

    /// Makes a running HTTP request fail soon with a network error.
    void Cancel() { progress_.cancelled = true; }

private:
    WebRequest() = default;
    void Perform(const WebQuery& query);
    void EndWith(WebAnswer answer);

    TransferProgress progress_;
    WebAnswer answer_;
};
