/*
 * Runs each query on its own detached thread and publishes the answer through EndWith.
 */
#include "engine/web/WebRequest.h"

#include <thread>

#include "base/Guard.h"

std::shared_ptr<WebRequest> WebRequest::Send(WebQuery query) {
    const std::shared_ptr<WebRequest> request(new WebRequest());
    try {
        // The thread holds a shared pointer, so the request survives even if the caller drops it.
        std::thread(&WebRequest::Perform, request, std::move(query)).detach();
    } catch (const std::system_error& noThread) {
        request->EndWith({.networkError = noThread.what()});
    }
    return request;
}

WebAnswer& WebRequest::Answer() {
    if (!IsDone()) throw std::logic_error("the web request is not done yet");
    return answer_;
}

void WebRequest::Perform(const WebQuery& query) {
    WebAnswer answer;
    try {
        answer = WebTransfer::Perform(query, progress_);
    } catch (...) {
        // An exception that left the thread function would terminate the process.
        answer.networkError = CurrentExceptionMessage();
    }
    EndWith(std::move(answer));
}

void WebRequest::EndWith(WebAnswer answer) {
    // Stored before EndWork, because whoever awaits the request may then read it.
    answer_ = std::move(answer);
    EndWork(answer_.Error());
}
