/*
 * Fetches a file with a GET request and keeps the result in `outcome_`, which the listener reads
 * through the getters. `Download` checks the input, clears the old outcome and calls `Start`. The
 * base class then calls `UpdateProgress` while the request runs and `Complete` after it ends.
 */
#include "sdk/transfer/DataDownloadTask.h"

#include "base/SetIfNew.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/web/WebRequest.h"
#include "sdk/log/FoundationLogger.h"

namespace Qelt {

namespace {

using Zorv::FoundationLogger;

void LogHeaders(const WebFields& headers) {
    D::Log("data download response header: {");
    for (const auto& [name, value] : headers) {
        // HTTP header names ignore case. The value of a cookie can be a credential, so it stays
        // out of the log.
        const bool isCredential = Strings::EqualIgnoringCase(name, "Set-Cookie");
        D::Log("    {0}: {1}", name, isCredential ? FoundationLogger::kWithheld : value);
    }
    D::Log("}");
}

}  // namespace

void DataDownloadTask::Download(Listener listener) {
    if (FileURL.empty()) return D::Log("file url is empty");
    if (!listener) return D::Log("data download listener is null");
    listener_ = std::move(listener);
    outcome_ = {};
    D::Log("data download request: " + FoundationLogger::WithoutAccessToken(FileURL));
    Start(WebQuery::Get(FileURL));
}

int64_t DataDownloadTask::ContentLength() const {
    // Guards the division below against a divisor of 0. With progress, 500 bytes at 0.25 give
    // 2000.
    if (DownloadProgress() <= std::numeric_limits<float>::denorm_min()) return 0;
    const float length = static_cast<float>(DownloadedBytes()) / DownloadProgress();
    // The size comes from the server and may be too large.
    return length < static_cast<float>(INT64_MAX) ? static_cast<int64_t>(length) : INT64_MAX;
}

bool DataDownloadTask::UpdateProgress(const WebRequest& request) {
    const float progress = request.Progress();
    // The byte count is stored on each call, but only a change of the progress makes the result
    // true.
    outcome_.bytes = request.DownloadedBytes();
    return SetIfNew(outcome_.progress, progress);
}

void DataDownloadTask::Complete(WebAnswer& answer) {
    // Also set after errors, so completion does not mean success: `data` stays empty on the early
    // returns below.
    outcome_.completed = true;
    D::Log("data download response code: {0}", answer.status);
    if (answer.IsNetworkError()) return D::Log("data download network error: " + answer.networkError);
    if (answer.status != 200) return;
    LogHeaders(answer.headers);
    outcome_.data = std::move(answer.body);
    outcome_.fileName = answer.Header("Content-Disposition").value_or("");
    outcome_.mime = answer.Header("Content-Type").value_or("");
}

}  // namespace Qelt
