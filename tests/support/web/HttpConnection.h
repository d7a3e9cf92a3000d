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

    /// The part after "?", not decoded.
    std::string query;

    /// The keys are names in lower case.
    std::map<std::string, std::string> headers;
    std::string body;
};

/// The response of a test server, and how it is delivered.
struct HttpAnswer {
    enum class Delivery {
        Whole,
        /// Sends nothing and keeps the connection open.
        Silence,
        /// Sends headers with the full length but only half of the body, then closes the connection.
        CutBody,
        /// Sends headers with the full length but only half of the body, then keeps the connection open.
        StalledBody,
        /// Sends one byte of the body per second.
        Dripping,
        /// Sends only the body, without status line and headers, and closes the connection.
        Raw,
    };

    int status = 200;
    std::string body;
    std::map<std::string, std::string> headers;
    Delivery delivery = Delivery::Whole;
    float delaySeconds = 0;

    static HttpAnswer Redirect(std::string location) { return {.status = 302, .headers = {{"Location", location}}}; }
};

/// The server side of a connection with one request. All calls block.
class HttpConnection {
public:
    /// Does not close the socket. Uses TLS if `certificate` is not null.
    HttpConnection(int socket, const TestCertificate* certificate);

    /// Returns nothing if the client disconnects before the request is complete.
    std::optional<HttpRequest> Receive();

    /// If the delivery keeps the connection open, returns when the client disconnects or the socket is shut down.
    void Send(const HttpAnswer& answer);

private:
    bool ReceiveMore();
    void Write(std::string_view bytes);

    std::shared_ptr<bio_st> stream_;
    std::string received_;
};
