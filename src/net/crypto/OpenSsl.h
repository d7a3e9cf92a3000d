#pragma once

namespace Crypto {

/// Throws an error with `activity` and OpenSSL's error text unless `result` is positive. The text contains no key.
void CheckOpenSsl(int result, const char* activity);

}  // namespace Crypto
