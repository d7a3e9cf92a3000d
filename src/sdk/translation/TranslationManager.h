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

/// The outcome for one language.
struct TranslationResponseItem {
    bool suceeded = false;
    /// As the service detected it.
    std::string sourceLanguage;
    std::string soureceText;
    std::string destinationLanguage;
    std::string destinationText;
};

/// If the request went out, the list has an item for each language, in the order of their answers.
using TranslationResponse = Callback<bool /*requested*/, const std::vector<TranslationResponseItem>& /*responseList*/>;

/// Has a text translated into several languages at once, by the service that `Names` knows as "translate". Main thread
/// only.
class TranslationManager {
public:
    /// What the languages of one request share.
    struct Gathering {
        TranslationResponse response;
        std::ptrdiff_t waitingCount = 0;
        std::vector<TranslationResponseItem> list;
    };

    static TranslationManager& sharedManager();

    /// Only says that there is a service: its address comes from `Names`.
    std::string serverAddress;
    std::string accessToken;

    /// Calls `response` once: when the last language has answered or failed, or at once if a setting or a part of the
    /// request is missing.
    void Request(const std::optional<TranslationRequest>& request, TranslationResponse response) const;

    /// Fills in the first translation of the service's answer. False, leaving the item alone, if it holds none.
    static bool HandleJsonStructure(const std::string& json, TranslationResponseItem& item);

    /// Asks for one language, and adds its item to the gathering whatever the outcome.
    static void WebRequstOnceByFoundation(const std::string& query, std::shared_ptr<Gathering> gathering,
                                          TranslationResponseItem item);
    /// As `WebRequstOnceByFoundation`, at a whole address and without the name service.
    static Task WebRequstOnce(std::string url, std::shared_ptr<Gathering> gathering, TranslationResponseItem item);

private:
    /// Null if nothing stands in the way.
    const char* ReasonToRefuse(const std::optional<TranslationRequest>& request) const;
};

}  // namespace Qelt
