#pragma once

namespace Crypto {

/// Throws `activity` and OpenSSL's error text unless `result` is positive. The text never contains a key.
void CheckOpenSsl(int result, const char* activity);

}  // namespace Crypto
