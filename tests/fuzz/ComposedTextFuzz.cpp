// Parses a text that a server composes. Parsing must never throw, and must return the text unchanged or within the
// length limit.

#include <cstdlib>

#include "core/localization/LocalizationParse.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using Qelt::Localization::LocalizationMgr;
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    for (const char* language : {"EnCfg", "en", "cn"}) {
        LocalizationMgr::SetCurrentLanguage(language);
        const std::string shown = LocalizationMgr::LocalizationParse::Parse(text);
        if (shown != text && shown.size() > LocalizationMgr::LocalizationParse::kLongestText) std::abort();
    }
    return 0;
}
