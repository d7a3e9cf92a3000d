#pragma once

namespace Crypto {

/// Throws the library's latest error, with `activity` in front, unless `result` is positive. Errors name no key.
void CheckOpenSsl(int result, const char* activity);

}  // namespace Crypto
