/*
 * Registers the answers of all web services on one HTTPS server. A client begins with the
 * addresses from `Configuration`, and the entrance's answer then leads it to the game server and
 * the content. Nearly all answers contain the server's own address or port, so they are built
 * after `web` has started.
 */
#include "tests/support/TestServices.h"

#include "base/Format.h"
#include "engine/storage/Folders.h"
#include "tests/support/TestPlatformServices.h"

namespace {

constexpr char kLoopback[] = "127.0.0.1";

HttpAnswer JsonAnswer(Json::Members members) {
    return {.body = Json(std::move(members)).ToString(), .headers = {{"Content-Type", "application/json"}}};
}

}  // namespace

TestServices::TestServices(int gatePort, int port) : web(TestWebServer::Scheme::Https, port) {
    const HttpAnswer entrance = JsonAnswer({{"gate_addr", Format("{0}:{1}", kLoopback, gatePort)},
                                            {"cdn_url", web.Url()},
                                            {"flag_debug", ""},
                                            {"client_ip", kLoopback}});
    const Json production = Json::Members{{"env", "gold"}, {"servers", Json::Members{{"name", web.Url("")}}}};

    web.Answer("/entrance", entrance);
    web.Answer("/client/config", entrance);
    web.Answer("/config", JsonAnswer({{"production", production}}));
    // Leads back to this same server, with the address split into its parts.
    web.Answer("/locate",
               JsonAnswer({{"schema", "https"}, {"host", kLoopback}, {"https_port", web.Port()}, {"path", ""}}));
    web.ServeFolder(Folders::Data());
    TestPlatformServices::Serve(web);
}

Json TestServices::Configuration() const {
    Json configuration = TestPlatformServices::Configuration(web);
    configuration.Set("entrance_url", web.Url("/entrance"));
    configuration.Set("configuration_url", web.Url("/config"));
    // The server uses its own certificate, so the client needs this file to verify the connection.
    configuration.Set("ca_file", web.CaFile().string());
    return configuration;
}
