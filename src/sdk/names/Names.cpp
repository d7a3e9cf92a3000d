#include "sdk/names/Names.h"

#include "base/Immortal.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Workers.h"
#include "sdk/log/FoundationLogger.h"
#include "sdk/names/EndpointTable.h"
#include "sdk/names/FetchText.h"
#include "sdk/names/NamesConfig.h"

using Qelt::CoroutineMgr;
using Qelt::D;

namespace Zorv {

namespace {

using Answer = std::optional<std::string>;

constexpr char kRefreshTask[] = "Names.Refresh";
constexpr char kDefaultServices[] = "auth2,chat,translate,gateway,message,fileserver";
constexpr char kPostFailed[] = "GeneralPostRequest net work error or http error !";

struct NamesState {
    std::map<std::string, std::string> attributes;
    EndpointTable endpoints;
    std::string cacheFile;
    /// Counts the calls of `GetNames`. Answers to earlier calls are not stored.
    int lastServicesRequest = 0;
    Json services;
};

Immortal<NamesState> gNames;

void HandleJsonStructure(const std::string& json) {
    Result<EndpointTable> endpoints = EndpointTable::Parse(json);
    if (!endpoints) return D::Warning("The name server's answer is invalid: {0}", endpoints.Error());
    gNames->endpoints = std::move(*endpoints);
}

void ReadLocalNames() {
    if (!Files::Exists(gNames->cacheFile)) return D::Log("No answer of the name server is cached yet");
    const auto text = Files::ReadText(gNames->cacheFile, kMaxAnswerSize + 1);
    if (!text) return D::Error(text.Error());
    HandleJsonStructure(*text);
}

void SyncListToFile(const std::string& line) {
    Workers::Run([file = gNames->cacheFile, line] {
        if (const Status written = Files::WriteText(file, line + '\n'); !written) D::Error(written.Error());
    });
}

/// Returns true if the name server has answered.
TaskOf<bool> WebRequstOnce(std::string url) {
    FoundationLogger::Log("Get Name Compoent: send: " + url);
    auto fetch = FetchText(WebQuery::Get(url));
    const Answer answer = co_await std::move(fetch);
    if (!answer) {
        FoundationLogger::Log("Get Name Compoent: send: error in translating ");
        co_return false;
    }
    FoundationLogger::Log("Get Name: receive: " + *answer);
    HandleJsonStructure(*answer);
    SyncListToFile(*answer);
    co_return true;
}

Task KeepEndpointsCurrent(std::string url) {
    while (true) {
        bool answered = co_await WebRequstOnce(url);
        for (size_t retry = 0; !answered && retry < Names::ConnectDelay.size(); ++retry) {
            co_await Wait::Seconds(Names::ConnectDelay[retry]);
            answered = co_await WebRequstOnce(url);
        }
        if (!answered) FoundationLogger::Log("can not connect Name server");
        co_await Wait::Seconds(Names::refreshTime);
    }
}

void RequestName(const std::string& address, const std::string& clientID, const std::string& user) {
    const std::string url = Format("{0}/batchlocate?client_id={1}&services={2}&user={3}", address, clientID,
                                   EndpointTable::WantedServices(), user);
    Names::Log("URL is " + url);
    CoroutineMgr::StartCoroutine(KeepEndpointsCurrent(url), kRefreshTask);
}

Task RequestFor(std::shared_ptr<Names::ActionClass> actionClass, WebQuery query, std::string failureLine) {
    auto fetch = FetchText(std::move(query));
    const Answer answer = co_await std::move(fetch);
    if (!answer) FoundationLogger::Log(failureLine);
    if (actionClass) actionClass->actionRequest(answer);
}

Task GeneralPostRequest(std::string url, WebFields form, Names::PFGeneralRequestCallBack callBack) {
    FoundationLogger::Log("GeneralPostRequest Post url: send url == " + url);
    auto fetch = FetchText(WebQuery::PostForm(url, form));
    const Answer answer = co_await std::move(fetch);
    if (!answer) FoundationLogger::Log("GeneralPostRequest Get Name Compoent: Error ");
    callBack(answer.has_value(), answer ? "success" : kPostFailed, answer);
}

Answer ServiceUrl(const std::string& serverName, const std::string& path) {
    if (const NameResponseItem* endpoint = gNames->endpoints.Find(serverName)) return endpoint->UrlOf(path);
    FoundationLogger::Log("PfRequest error:  unkown server" + serverName);
    return std::nullopt;
}

WebFields FormOf(const std::vector<std::string>& names) {
    WebFields form;
    std::vector<std::string> filled;
    for (const std::string& name : names) {
        form.emplace_back(name, Names::GetAttribute(name));
        if (gNames->attributes.contains(name)) filled.push_back(name);
    }
    FoundationLogger::Log("PfRequestPost fields: " + Strings::Join(filled, ","));
    return form;
}

/// Stores the services from the answer, unless `GetNames` has been called again since the request. Returns false if the
/// answer has no "servers".
bool StoreServices(const std::string& content, int request) {
    const Result<Json> json = Json::Parse(content);
    const Json* servers = json ? json->Find("servers") : nullptr;
    if (servers && request == gNames->lastServicesRequest) gNames->services = servers->IsObject() ? *servers : Json();
    return servers != nullptr;
}

}  // namespace

void Names::Init(const std::string& gameID, const std::string& /*gameVersion*/, Env env, const std::string& clientID,
                 const std::string& user, const std::string& savePath) {
    CoroutineMgr::StopCoroutine(kRefreshTask);
    gNames->attributes = {{"scope", "auth,pay,message"},
                          {"client_id", clientID},
                          {"user", user},
                          {"device_id", Device::UniqueId()},
                          {"game_id", gameID}};
    gNames->endpoints = EndpointTable::Defaults(NamesConfig::Suffix(env));
    gNames->cacheFile = savePath + "/pfName.txt";

    const std::string address = NamesConfig::Address(env);
    if (address.empty()) return D::Log("No name server is configured: the platform services are unreachable");
    ReadLocalNames();
    RequestName(address, clientID, user);
    GetNames(env, clientID, user);
}

void Names::SetAttribute(const std::string& key, std::string value) { gNames->attributes[key] = std::move(value); }

std::string Names::GetAttribute(const std::string& key) {
    const auto found = gNames->attributes.find(key);
    return found == gNames->attributes.end() ? "" : found->second;
}

bool Names::PfRequest(const std::string& serverName, const std::string& path, std::shared_ptr<ActionClass> actionClass,
                      const std::string& query) {
    const Answer url = ServiceUrl(serverName, path);
    if (!url) return false;
    FoundationLogger::Log("PfRequest url" + *url);
    FoundationLogger::Log("Get Name Compoent: send: " + *url);
    CoroutineMgr::StartCoroutine(
        RequestFor(std::move(actionClass), WebQuery::Get(*url + "?" + query), "Get Name Compoent: Error "));
    return true;
}

bool Names::PfRequestPost(const std::string& serverName, const std::string& path,
                          std::shared_ptr<ActionClass> actionClass, const std::vector<std::string>& forms) {
    const Answer url = ServiceUrl(serverName, path);
    if (!url) return false;
    WebQuery query = WebQuery::PostForm(*url, FormOf(forms));
    FoundationLogger::Log("WebRequstPostPF Post url: send: " + *url);
    CoroutineMgr::StartCoroutine(
        RequestFor(std::move(actionClass), std::move(query), "WebRequstPostPF Get Name Compoent: Error "));
    return true;
}

bool Names::PFGeneralPostRequest(const std::string& serverName, const std::string& path, const WebFields& form,
                                 PFGeneralRequestCallBack callBack) {
    FoundationLogger::Log("server name == " + serverName);
    const NameResponseItem* endpoint = gNames->endpoints.Find(serverName);
    if (!endpoint) {
        const std::string message = "PFGeneralPostRequest error:  unkown server" + serverName;
        FoundationLogger::Log(message);
        callBack(false, message, std::nullopt);
        return false;
    }
    CoroutineMgr::StartCoroutine(GeneralPostRequest(endpoint->UrlOf(path), form, std::move(callBack)));
    return true;
}

bool Names::NamesGeneralPostRequest(const std::string& address, const std::string& path, const WebFields& form,
                                    PFGeneralRequestCallBack callBack) {
    FoundationLogger::Log("server name == " + address);
    CoroutineMgr::StartCoroutine(GeneralPostRequest(address + path, form, std::move(callBack)));
    return true;
}

void Names::GetNames(Env env, const std::string& clientID, const std::string& user, PFGeneralRequestCallBack callBack,
                     std::string services) {
    if (services.empty()) services = kDefaultServices;
    FoundationLogger::Log("names services = " + services);
    const int request = ++gNames->lastServicesRequest;
    const auto conclude = [callBack, request](bool success, const std::string& message, const Answer& content) {
        if (!success) return callBack(false, message, content);
        const bool listed = StoreServices(content.value(), request);
        callBack(listed, listed ? "初始化 names 成功!" : "初始化 names services 列表为空", content);
    };
    const WebFields form = {{"client_id", clientID}, {"services", services}, {"user", user}};
    NamesGeneralPostRequest(NamesConfig::Address(env), "/batchlocate", form, conclude);
}

const Json& Names::ServicesDict() { return gNames->services; }

Names::ChatServer Names::GetChatServer() {
    const NameResponseItem* endpoint = gNames->endpoints.Find(EndpointTable::kChatServer);
    return endpoint ? ChatServer{true, endpoint->host, endpoint->https_port} : ChatServer{};
}

void Names::Log(const std::string& msg) {
    if (enableLog) D::Error(msg);
}

}  // namespace Zorv
