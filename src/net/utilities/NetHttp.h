#pragma once

#include <optional>
#include <string>

#include "engine/object/Callback.h"
#include "engine/web/WebMessages.h"

namespace Qelt {

/// Web requests that nobody has to wait for. There is no time-out, no retry and no way to cancel.
class NetHttp {
public:
    /// Gets, on the main thread, the body of the answer and the error, which is none on success.
    using Completion = Callback<const std::string&, const std::optional<std::string>&>;

    static void Get(std::string url, Completion callback);
    static void Post(std::string url, const WebFields& form, Completion callback);
};

}  // namespace Qelt
