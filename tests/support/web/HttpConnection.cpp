/*
 * Reads one HTTP request and writes one scripted answer over a chain of OpenSSL streams, so the
 * same code serves plain and TLS connections. Receive() collects bytes until the head and then the
 * announced body are complete. Send() picks the way of delivery, including broken ones.
 */
#include "tests/support/web/HttpConnection.h"

#include <openssl/ssl.h>

#include <algorithm>
#include <sstream>

#include <thread>

#include "tests/support/web/TestCertificate.h"

namespace {

constexpr std::string_view kEndOfHead = "\r\n\r\n";

HttpRequest ParseHead(const std::string& head) {
    HttpRequest request;
    std::istringstream lines(head);
    std::string target, version;
    lines >> request.method >> target >> version;
    request.path = target.substr(0, target.find('?'));
    // "/a?b=1" gives the path "/a" and the query "b=1". Without "?", the query stays empty.
    if (request.path.size() < target.size()) request.query = target.substr(request.path.size() + 1);

    // Skipping white space consumes the line feed left after each value, and at the end of the
    // head it makes the next read fail, which ends the loop. If a header is repeated, the last
    // value wins.
    for (std::string name, value; std::getline(lines >> std::ws, name, ':') && std::getline(lines, value, '\r');) {
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
        request.headers[name] = value.erase(0, value.find_first_not_of(' '));
    }
    return request;
}

std::string HeadOf(const HttpAnswer& answer) {
    std::ostringstream head;
    // The length is that of the full body even if Send() delivers half, which is how a client can
    // notice the missing part.
    head << "HTTP/1.1 " << answer.status << " Scripted\r\nConnection: close\r\nContent-Length: " << answer.body.size();
    for (const auto& [name, value] : answer.headers) head << "\r\n" << name << ": " << value;
    head << kEndOfHead;
    return head.str();
}

}  // namespace

HttpConnection::HttpConnection(int socket, const TestCertificate* certificate) {
    // The TLS stream is put in front of the socket stream, and BIO_free_all frees the whole chain.
    BIO* stream = BIO_new_socket(socket, BIO_NOCLOSE);
    if (certificate) stream = BIO_push(BIO_new_ssl(certificate->ServerContext(), /*client=*/0), stream);
    stream_.reset(stream, BIO_free_all);
}

std::optional<HttpRequest> HttpConnection::Receive() {
    // A read may go past the head; those bytes stay in received_ and count towards the body.
    while (received_.find(kEndOfHead) == std::string::npos) {
        if (!ReceiveMore()) return std::nullopt;
    }
    const std::size_t headSize = received_.find(kEndOfHead) + kEndOfHead.size();
    HttpRequest request = ParseHead(received_.substr(0, headSize));

    const auto length = request.headers.find("content-length");
    const std::size_t bodySize =
        length == request.headers.end() ? 0 : std::strtoul(length->second.c_str(), nullptr, 10);
    while (received_.size() - headSize < bodySize) {
        if (!ReceiveMore()) return std::nullopt;
    }
    request.body = received_.substr(headSize, bodySize);
    return request;
}

void HttpConnection::Send(const HttpAnswer& answer) {
    using enum HttpAnswer::Delivery;
    switch (answer.delivery) {
        case Whole: Write(HeadOf(answer) + answer.body); break;
        case CutBody:
        case StalledBody: Write(HeadOf(answer) + answer.body.substr(0, answer.body.size() / 2)); break;
        case Dripping:
            Write(HeadOf(answer));
            for (const char letter : answer.body) {
                // A failed write means that the client is gone, and ends only this loop.
                if (BIO_write(stream_.get(), &letter, 1) != 1) break;
                std::this_thread::sleep_for(std::chrono::seconds(1));
            }
            break;
        case Raw: Write(answer.body); break;
        case Silence: break;
    }
    const bool staysOpen = answer.delivery == Silence || answer.delivery == StalledBody;
    while (staysOpen && ReceiveMore()) received_.clear();
}

bool HttpConnection::ReceiveMore() {
    char buffer[16 * 1024];
    std::size_t count = 0;
    if (!BIO_read_ex(stream_.get(), buffer, sizeof buffer, &count)) return false;
    received_.append(buffer, count);
    return true;
}

void HttpConnection::Write(std::string_view bytes) {
    std::size_t count = 0;
    // A write may take only some of the bytes. On failure the rest is dropped without an error.
    while (!bytes.empty() && BIO_write_ex(stream_.get(), bytes.data(), bytes.size(), &count))
        bytes.remove_prefix(count);
}
