#pragma once

#include <optional>
#include <string>

#include "engine/object/Callback.h"
#include "engine/web/WebMessages.h"

namespace Qelt {

/// Asynchronous web requests without a time-out, retries or cancellation.
class NetHttp {
public:
    /// Called on the main thread with the body of the answer and, if the request has failed, the error.
    using Completion = Callback<const std::string&, const std::optional<std::string>&>;

    static void Get(std::string url, Completion callback);
    static void Post(std::string url, const WebFields& form, Completion callback);
};

}  // namespace Qelt
