#include "sdk/names/FetchText.h"

#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

namespace Zorv {

TaskOf<std::optional<std::string>> FetchText(WebQuery query) {
    if (!Url::IsWebAddress(query.url)) co_return std::nullopt;
    query.timeoutSeconds = 30;
    query.maxAnswerSize = kMaxAnswerSize;
    const auto request = WebRequest::Send(std::move(query));
    co_await request;
    if (!request->Error().empty()) co_return std::nullopt;
    co_return request->Answer().Text();
}

}  // namespace Zorv
