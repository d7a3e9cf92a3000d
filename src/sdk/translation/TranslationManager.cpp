/*
 * Translates one text into several languages with one request per language, and answers the caller
 * once with all results. `Request` checks the input and creates a `Gathering`, which the receivers
 * of that call share. Each `ActionTranslate` adds its item there, and the one that brings the
 * waiting count to zero calls the response. The results are therefore in order of arrival, not in
 * the order of the requested languages.
 */
#include "sdk/translation/TranslationManager.h"

#include "base/Immortal.h"
#include "base/RecordJson.h"
#include "engine/web/Url.h"
#include "sdk/log/FoundationLogger.h"
#include "sdk/names/FetchText.h"
#include "sdk/names/Names.h"
#include "sdk/translation/TranslateLogger.h"

namespace Qelt {

namespace {

struct JsonStructureItem {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) {
        fields.Field("translatedText", &JsonStructureItem::translatedText);
        fields.Field("detectedSourceLanguage", &JsonStructureItem::detectedSourceLanguage);
    }

    std::optional<std::string> translatedText;
    std::optional<std::string> detectedSourceLanguage;
};

struct JsonStructureData {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) { fields.Field("translations", &JsonStructureData::translations); }

    std::vector<JsonStructureItem> translations;
};

struct JsonStructureRoot {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) { fields.Field("data", &JsonStructureRoot::data); }

    JsonStructureData data;
};

/// Handles the answer for one language.
class ActionTranslate final : public Zorv::Names::ActionClass {
public:
    ActionTranslate(std::shared_ptr<TranslationManager::Gathering> gathering, TranslationResponseItem item)
        : gathering_(std::move(gathering)), item_(std::move(item)) {}

    void actionRequest(const std::optional<std::string>& req) override {
        // Null means that there is no answer, and then nothing is parsed. A failed item still
        // carries its source text and destination language.
        item_.suceeded = req && TranslationManager::HandleJsonStructure(*req, item_);
        TranslateLogger::Log(req ? "translation: receive: " + *req
                                 : "translation: error in translating " + item_.destinationLanguage);
        // Failed items are listed too, so the caller must check `suceeded` in each item.
        gathering_->list.push_back(item_);
        // The item is added before the count is lowered, so the last answer is in the list too.
        // With 3 languages, the count falls to 2, 1 and 0, and only the third call responds.
        if (--gathering_->waitingCount <= 0) gathering_->response(true, gathering_->list);
    }

private:
    std::shared_ptr<TranslationManager::Gathering> gathering_;
    TranslationResponseItem item_;
};

}  // namespace

TranslationManager& TranslationManager::sharedManager() {
    static Immortal<TranslationManager> instance;
    return *instance;
}

void TranslationManager::Request(const std::optional<TranslationRequest>& request, TranslationResponse response) const {
    if (!response) return TranslateLogger::Log("translation: response delegate is null");
    if (const char* reason = ReasonToRefuse(request)) {
        TranslateLogger::Log(reason);
        // A refused request is answered immediately with false and an empty list. Once requests
        // are sent, the response gets true even if every translation fails.
        return response(false, {});
    }
    const auto& [text, languages] = *request;
    // The count covers all languages before the first request goes out. If the first of 3 requests
    // fails inside the loop, the count falls to 2 and the response is not called early.
    const auto gathering = std::make_shared<Gathering>(Gathering{std::move(response), std::ssize(languages)});
    for (const std::string& language : languages) {
        const std::string query = Url::Query({{"access_token", accessToken}, {"q", text}, {"target", language}});
        WebRequstOnceByFoundation(query, gathering, {.soureceText = text, .destinationLanguage = language});
    }
}

const char* TranslationManager::ReasonToRefuse(const std::optional<TranslationRequest>& request) const {
    if (serverAddress.empty()) return "translation: not specify translation server";
    if (accessToken.empty()) return "translation: access token is empty";
    // Must come before the two checks below, which read the request.
    if (!request) return "translation: reqeust is null";
    if (request->sourceText.empty()) return "translation: not specify source text";
    if (request->destinationLanguages.empty()) return "translation: not specify destination languages";
    return nullptr;
}

bool TranslationManager::HandleJsonStructure(const std::string& json, TranslationResponseItem& item) {
    const Result<Json> document = Json::Parse(json);
    if (!document) return false;
    const Result<JsonStructureRoot> root = FromJson<JsonStructureRoot>(*document);
    if (!root || root->data.translations.empty()) return false;
    // Only the first translation is used, since each request carries a single text.
    const JsonStructureItem& first = root->data.translations.front();
    if (!first.translatedText) return false;
    // `item` is changed only after the checks have passed, so a false result leaves it untouched.
    item.destinationText = *first.translatedText;
    item.sourceLanguage = first.detectedSourceLanguage.value_or("");
    return true;
}

void TranslationManager::WebRequstOnceByFoundation(const std::string& query, std::shared_ptr<Gathering> gathering,
                                                   TranslationResponseItem item) {
    const auto receiver = std::make_shared<ActionTranslate>(std::move(gathering), std::move(item));
    if (!Zorv::Names::PfRequest("translate", "google/translate", receiver, query)) {
        // Reports this language as failed, so that its place in the count is released and the
        // other languages can still complete the response.
        receiver->actionRequest(std::nullopt);
    }
}

Task TranslationManager::WebRequstOnce(std::string url, std::shared_ptr<Gathering> gathering,
                                       TranslationResponseItem item) {
    TranslateLogger::Log("translation: send: " + Zorv::FoundationLogger::WithoutAccessToken(url));
    auto fetch = Zorv::FetchText(WebQuery::Get(url));
    const std::optional<std::string> answer = co_await std::move(fetch);
    ActionTranslate(std::move(gathering), std::move(item)).actionRequest(answer);
}

}  // namespace Qelt
