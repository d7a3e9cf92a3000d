#include "net/utilities/NetHttp.h"

#include "core/tasks/CoroutineMgr.h"
#include "engine/web/WebRequest.h"

namespace Qelt {
namespace {

Task SendMsg(WebQuery query, NetHttp::Completion callback) {
    query.stallSeconds = 0;
    const auto request = WebRequest::Send(std::move(query));
    co_await request;
    const std::string error = request->Error();
    callback(request->Answer().Text(), error.empty() ? std::nullopt : std::optional(error));
}

}  // namespace

void NetHttp::Get(std::string url, Completion callback) {
    CoroutineMgr::StartCoroutine(SendMsg(WebQuery::Get(std::move(url)), std::move(callback)));
}

void NetHttp::Post(std::string url, const WebFields& form, Completion callback) {
    CoroutineMgr::StartCoroutine(SendMsg(WebQuery::PostForm(std::move(url), form), std::move(callback)));
}

}  // namespace Qelt
