#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/tasks/Task.h"

namespace Qelt {

struct TranslationRequest {
    std::string sourceText;
    std::vector<std::string> destinationLanguages;
};

/// The result for one language.
struct TranslationResponseItem {
    bool suceeded = false;
    /// Detected by the service.
    std::string sourceLanguage;
    std::string soureceText;
    std::string destinationLanguage;
    std::string destinationText;
};

/// `requested` is false if a setting or a part of the request is missing. The list is then empty. Otherwise, the list
/// contains an item for each language, in the order in which the answers arrived.
using TranslationResponse = Callback<bool /*requested*/, const std::vector<TranslationResponseItem>& /*responseList*/>;

/// Translates a text into several languages at once, with the service "translate" of `Names`. Main thread only.
class TranslationManager {
public:
    /// Collects the results of one `Request`, which sends a separate request for each language.
    struct Gathering {
        TranslationResponse response;
        std::ptrdiff_t waitingCount = 0;
        std::vector<TranslationResponseItem> list;
    };

    static TranslationManager& sharedManager();

    /// Must not be empty, but is not used: the address comes from `Names`.
    std::string serverAddress;
    std::string accessToken;

    /// Calls `response` once, after all languages have succeeded or failed. Calls it immediately if a setting or a part
    /// of the request is missing.
    void Request(const std::optional<TranslationRequest>& request, TranslationResponse response) const;

    /// Copies the first translation of the service's answer to `item`. Returns false without changes if there is none.
    static bool HandleJsonStructure(const std::string& json, TranslationResponseItem& item);

    /// Requests the translation into one language, and adds `item` to `gathering` even if the request fails.
    static void WebRequstOnceByFoundation(const std::string& query, std::shared_ptr<Gathering> gathering,
                                          TranslationResponseItem item);
    /// Like `WebRequstOnceByFoundation`, but sends the request to `url` directly.
    static Task WebRequstOnce(std::string url, std::shared_ptr<Gathering> gathering, TranslationResponseItem item);

private:
    /// Returns the reason if the request cannot be sent, otherwise null.
    const char* ReasonToRefuse(const std::optional<TranslationRequest>& request) const;
};

}  // namespace Qelt
