#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

struct bio_st;
class TestCertificate;

struct HttpRequest {
    std::string method;
    std::string path;

    /// What follows the "?", as it was sent.
    std::string query;

    /// By lower-case name.
    std::map<std::string, std::string> headers;
    std::string body;
};

/// What a test server does about a request.
struct HttpAnswer {
    enum class Delivery {
        Whole,
        /// Sends nothing and keeps the connection open.
        Silence,
        /// Announces the whole body, sends half of it and closes.
        CutBody,
        /// Announces the whole body, sends half of it and keeps the connection open.
        StalledBody,
        /// Sends a byte of the body each second.
        Dripping,
        /// Sends the body alone, without status line and headers, and closes.
        Raw,
    };

    int status = 200;
    std::string body;
    std::map<std::string, std::string> headers;
    Delivery delivery = Delivery::Whole;
    float delaySeconds = 0;

    static HttpAnswer Redirect(std::string location) { return {.status = 302, .headers = {{"Location", location}}}; }
};

/// The server's end of a connection that carries one request. Every call blocks.
class HttpConnection {
public:
    /// Borrows the socket. Speaks TLS if there is a certificate.
    HttpConnection(int socket, const TestCertificate* certificate);

    /// Nothing if the client leaves before its request is complete.
    std::optional<HttpRequest> Receive();

    /// A delivery that keeps the connection open returns when the client leaves or the socket is shut down.
    void Send(const HttpAnswer& answer);

private:
    bool ReceiveMore();
    void Write(std::string_view bytes);

    std::shared_ptr<bio_st> stream_;
    std::string received_;
};
