/*
 * Uploads bytes as Base64 inside a JSON body and takes the URL of the stored file from the JSON
 * answer. `Upload` checks the fields, builds the request with `Query` and hands it to `Start`; the
 * base class then drives `UpdateProgress` and `Complete`. Success depends on whether a URL was
 * found, not on the codes in the answer.
 */
#include "sdk/transfer/DataUploadTask.h"

#include "base/Base64.h"
#include "base/RecordJson.h"
#include "base/SetIfNew.h"
#include "core/log/D.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"
#include "sdk/log/FoundationLogger.h"

namespace Qelt {

namespace {

struct ResponseJsonResultItem {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) {
        fields.Field("code", &ResponseJsonResultItem::code);
        fields.Field("visit_url", &ResponseJsonResultItem::visit_url);
    }

    int32_t code = 0;
    std::optional<std::string> visit_url;
};

struct ResponseJsonResult {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) {
        fields.Field("cn", &ResponseJsonResult::cn);
        fields.Field("en", &ResponseJsonResult::en);
    }

    std::optional<ResponseJsonResultItem> cn;
    // Only this entry supplies the URL. It is optional, so `VisitUrlIn` can detect that it is
    // missing before reading from it.
    std::optional<ResponseJsonResultItem> en;
};

struct ResponseJson {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) {
        fields.Field("message", &ResponseJson::message);
        fields.Field("code", &ResponseJson::code);
        fields.Field("result", &ResponseJson::result);
    }

    std::optional<std::string> message;
    int32_t code = 0;
    ResponseJsonResult result;
};

/// Returns the file's URL; an empty text if the answer does not contain it.
std::string VisitUrlIn(const std::string& answer) {
    const Result<Json> json = Json::Parse(answer);
    // Text that is not JSON counts as an answer without a URL.
    if (!json) return "";
    const Result<ResponseJson> response = FromJson<ResponseJson>(*json);
    return response && response->result.en ? response->result.en->visit_url.value_or("") : "";
}

}  // namespace

void DataUploadTask::Upload(Listener listener) {
    if (Env.empty()) return D::Log("env is empty");
    if (!listener) return D::Log("data upload listener is null");
    if (!TransferData) return D::Log("transfer data is null");
    listener_ = std::move(listener);
    outcome_ = {};
    // The request captures the fields now, so changing them during the upload does not affect it.
    // `Query` relies on the check of `TransferData` above.
    WebQuery query = Query();
    // The URL carries the access token as a parameter, so it must not be logged as it is.
    D::Log("data upload request: " + Zorv::FoundationLogger::WithoutAccessToken(query.url));
    Start(std::move(query));
}

int32_t DataUploadTask::UploadedBytes() const {
    const size_t size = TransferData ? TransferData->size() : 0;
    // An estimate based on the original data, not on the longer Base64 body: 1000 bytes at
    // progress 0.5 give 500. The limit keeps the cast in range for data of 2 GiB or more.
    return static_cast<int32_t>(std::min<double>(static_cast<double>(size) * UploadProgress(), INT32_MAX));
}

WebQuery DataUploadTask::Query() const {
    const std::string parameters = Url::Query({{"check_type", EnumName(CheckType)},
                                               {"access_token", accessToken_},
                                               {"env", Env},
                                               {"data_mime", DataMIME},
                                               {"dir_prefix", DirPrefix},
                                               {"file_name", FileName}});
    // JSON strings cannot hold arbitrary bytes, hence Base64, which turns every 3 bytes into 4
    // characters.
    const std::string body = Json(Json::Members{{"content", Base64::Encode(*TransferData)}}).ToString();
    // The service expects this type, although the body is JSON.
    return WebQuery::Post(uploadAddress_ + "?" + parameters, AsBytes(body), "application/x-www-form-urlencoded");
}

bool DataUploadTask::UpdateProgress(const WebRequest& request) {
    const float progress = request.UploadProgress();
    return SetIfNew(outcome_.progress, progress);
}

void DataUploadTask::Complete(WebAnswer& answer) {
    outcome_.completed = true;
    // `downloadURL` stays empty, so `TaskSucceeded` returns false although the task is complete.
    if (!answer.Error().empty()) return D::Log("data upload network error");
    const std::string text = answer.Text();
    D::Log("data upload receive: " + text);
    outcome_.downloadURL = VisitUrlIn(text);
}

}  // namespace Qelt
