#include "base/Base64.h"

#include <openssl/evp.h>

std::string Base64::Encode(ByteView bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
    return text;
}

std::optional<Bytes> Base64::Decode(std::string_view text) {
    std::string letters(text);
    std::erase_if(letters,
                  [](char letter) { return std::string_view(" \t\r\n").find(letter) != std::string_view::npos; });

    // Check the padding and the characters, because the library accepts padding anywhere, decodes it as zero bytes, and
    // ignores some characters at the end.
    constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    const size_t padding = letters.ends_with("==") ? 2 : letters.ends_with('=') ? 1 : 0;
    if (letters.size() % 4 != 0 || letters.find_first_not_of(kAlphabet) < letters.size() - padding) return std::nullopt;

    Bytes bytes(letters.size() / 4 * 3);
    if (EVP_DecodeBlock(bytes.data(), AsBytes(letters).data(), static_cast<int>(letters.size())) < 0)
        return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}
