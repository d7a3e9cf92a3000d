#pragma once

#include "engine/tasks/Operation.h"
#include "engine/web/WebTransfer.h"

/// A request that is under way. Each has a thread of its own, so a silent server holds up nothing else.
///
///     const auto request = WebRequest::Send({.url = url, .timeoutSeconds = 3});
///     co_await request;
///     if (request->Error().empty()) Use(request->Answer().Text());
///
/// `Error` tells of network errors and HTTP errors alike; the answer tells them apart.
class WebRequest final : public Operation {
public:
    static std::shared_ptr<WebRequest> Send(WebQuery query);
    static std::shared_ptr<WebRequest> Get(std::string url) { return Send(WebQuery::Get(std::move(url))); }

    /// The download's share, 0 while its size is unknown. It reaches 1 only with a complete answer.
    float Progress() const override { return progress_.download; }
    float UploadProgress() const { return progress_.upload; }
    int64_t DownloadedBytes() const { return progress_.downloadedBytes; }

    /// Throws until the request is done. The body may be moved out.
    WebAnswer& Answer();

    /// Unless the answer is complete already, the request soon ends with a network error.
    void Cancel() { progress_.cancelled = true; }

private:
    WebRequest() = default;
    void Perform(const WebQuery& query);
    void EndWith(WebAnswer answer);

    TransferProgress progress_;
    WebAnswer answer_;
};
