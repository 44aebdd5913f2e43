/*
 * Answers HTTP requests on the loopback address. One thread accepts, and each connection gets a
 * thread of its own that reads one request, picks the answer, sends it and closes. m_Lock guards
 * what these threads share with the test: the request log, the handlers, the open connections and
 * the settings. Requests are numbered as they are logged, and Release uses those numbers to end
 * waits early.
 */
#include "support/HttpServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/http/Http.h"

namespace {

std::string Find(const HttpServer::Fields& fields, std::string_view name) {
    // The first match wins, and a missing field looks the same as an empty one.
    for (const auto& [field, value] : fields)
        if (Http::IsSameHeader(field, name)) return value;
    return "";
}

std::string Decode(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); i++) {
        // Needs two characters after the sign: "%41" becomes "A", while a cut-off "%4" stays as it
        // is.
        if (text[i] == '%' && i + 2 < text.size()) {
            plain += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

std::pair<std::string, std::string> Cut(const std::string& text, std::string_view at) {
    const auto place = text.find(at);
    // Cuts at the first match only: "a=b=c" at "=" gives "a" and "b=c".
    if (place == std::string::npos) return {text, ""};
    return {text.substr(0, place), text.substr(place + at.size())};
}

HttpServer::Fields ReadQuery(std::string query) {
    HttpServer::Fields fields;
    while (!query.empty()) {
        // Cut before decoding, so an encoded "%26" stays inside its value instead of starting a
        // new field.
        auto [field, rest] = Cut(query, "&");
        const auto [name, value] = Cut(field, "=");
        fields.emplace_back(Decode(name), Decode(value));
        query = rest;
    }
    return fields;
}

HttpServer::Request ReadHead(const std::string& head) {
    HttpServer::Request request;
    std::istringstream lines(head);
    std::string target, line;
    lines >> request.method >> target;
    // Takes the rest of the request line, so that the loop below begins at the first header.
    std::getline(lines, line);
    const auto [path, query] = Cut(target, "?");
    request.path = Decode(path);
    request.query = ReadQuery(query);
    while (std::getline(lines, line) && line != "\r") {
        if (line.ends_with('\r')) line.pop_back();
        auto [name, value] = Cut(line, ":");
        request.headers.emplace_back(name, value.starts_with(' ') ? value.substr(1) : value);
    }
    return request;
}

void SendAll(int connection, std::string_view bytes) {
    while (!bytes.empty()) {
        // May send just a part, hence the loop. MSG_NOSIGNAL makes a closed connection an error
        // here instead of a signal that would end the process.
        const ssize_t sent = ::send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent <= 0) return; // the other side has had enough
        bytes.remove_prefix(static_cast<std::size_t>(sent));
    }
}

}

std::string HttpServer::Request::Query(std::string_view name) const { return Find(query, name); }
std::string HttpServer::Request::Header(std::string_view name) const { return Find(headers, name); }

HttpServer::HttpServer() : m_Place(Bind()) { Listen(); }
HttpServer::~HttpServer() {
    // The acceptor goes first, so that m_Servers no longer grows. The shutdown then wakes threads
    // blocked in recv, and m_MustStop those in Wait. The lock must be free before the joins, as
    // each server thread takes it to finish.
    GoDown();
    {
        std::lock_guard hold(m_Lock);
        m_MustStop = true;
        for (const int connection : m_Open) ::shutdown(connection, SHUT_RDWR);
    }
    m_Waking.notify_all();
    for (std::thread& server : m_Servers) server.join();
    ::close(m_Place);
}

int HttpServer::Bind() {
    const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // Lets m_Listener bind the port that m_Place already holds.
    const int yes = 1;
    ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // 0 at the first call, for which the system picks a free port; later calls ask for that same
    // one.
    address.sin_port = htons(static_cast<std::uint16_t>(m_Port));
    socklen_t size = sizeof address;
    if (::bind(socket, reinterpret_cast<sockaddr*>(&address), size) != 0)
        throw std::system_error(errno, std::generic_category(), "test server");
    ::getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    m_Port = ntohs(address.sin_port);
    return socket;
}
void HttpServer::Listen() {
    m_Listener = Bind();
    if (::listen(m_Listener, 64) != 0) throw std::system_error(errno, std::generic_category(), "test server");
    m_Acceptor = std::thread([this, listener = m_Listener] { Accept(listener); });
}
void HttpServer::GoDown() {
    if (m_Listener < 0) return;
    ::shutdown(m_Listener, SHUT_RDWR);
    // The shutdown makes accept4 fail, which ends the thread. Closing waits for the join, so that
    // the descriptor is not reused under it.
    m_Acceptor.join();
    ::close(std::exchange(m_Listener, -1));
}
void HttpServer::ComeBack() {
    if (m_Listener < 0) Listen();
}
void HttpServer::Release() {
    std::lock_guard hold(m_Lock);
    // With three requests logged, numbers 0 to 2 are released and number 3 waits as usual.
    m_Released = m_Requests.size();
    m_Waking.notify_all();
}

std::string HttpServer::Url(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(m_Port) + std::string(path);
}
void HttpServer::SetHandler(const std::string& path, Handler handler) {
    std::lock_guard hold(m_Lock);
    m_Handlers[path] = std::move(handler);
}
void HttpServer::On(const std::string& path, Answer answer) {
    On(path, [answer = std::move(answer)](const Request&) { return answer; });
}
void HttpServer::OnAny(Handler handler) {
    std::lock_guard hold(m_Lock);
    m_Any = std::move(handler);
}
void HttpServer::SetOutage(std::optional<Answer> answer) {
    std::lock_guard hold(m_Lock);
    m_Outage = std::move(answer);
}
void HttpServer::SetDelay(double seconds) {
    std::lock_guard hold(m_Lock);
    m_Delay = seconds;
}
std::vector<HttpServer::Request> HttpServer::Requests() const {
    std::lock_guard hold(m_Lock);
    return m_Requests;
}
int HttpServer::Count(std::string_view path) const {
    std::lock_guard hold(m_Lock);
    return static_cast<int>(
        std::count_if(m_Requests.begin(), m_Requests.end(), [&](const Request& r) { return r.path == path; }));
}

void HttpServer::Accept(int listener) {
    while (true) {
        const int connection = ::accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        if (connection < 0) return;
        std::lock_guard hold(m_Lock);
        m_Open.push_back(connection);
        m_Servers.emplace_back([this, connection] { Serve(connection); });
    }
}

void HttpServer::Serve(int connection) {
    std::string bytes;
    char part[65536];
    std::optional<Request> request;
    std::size_t bodyLength = 0;
    while (!request || bytes.size() < bodyLength) {
        const ssize_t count = ::recv(connection, part, sizeof part, 0);
        if (count <= 0) break;
        bytes.append(part, static_cast<std::size_t>(count));
        if (const auto end = bytes.find("\r\n\r\n"); !request && end != std::string::npos) {
            // Keeps the last header's line end; the erase below also drops the blank line, leaving
            // the start of the body.
            request = ReadHead(bytes.substr(0, end + 2));
            bytes.erase(0, end + 4);
            // Without the header this is 0, and the request ends with its head.
            bodyLength = static_cast<std::size_t>(std::atoll(request->Header("Content-Length").c_str()));
        }
    }
    // A request cut short, or longer than announced, gets no answer.
    if (request && bytes.size() == bodyLength) {
        request->body = std::move(bytes);
        Send(connection, *request, Ask(*request));
    }
    // Forgotten and closed under one lock, so the destructor cannot shut down a descriptor that is
    // already closed.
    std::lock_guard hold(m_Lock);
    std::erase(m_Open, connection);
    ::close(connection);
}

HttpServer::Answer HttpServer::Ask(Request& request) {
    // Held while a handler runs, so a handler must not call Requests, Count or other methods that
    // lock. Sending happens after it is released, so a slow answer holds up no other.
    std::lock_guard hold(m_Lock);
    request.number = m_Requests.size();
    // Logged before the answer is chosen, so outages and 404s count too.
    m_Requests.push_back(request);
    if (m_Outage) return *m_Outage;
    const auto handler = m_Handlers.find(request.path);
    Answer answer{.status = 404};
    if (handler != m_Handlers.end())
        answer = handler->second(request);
    else if (m_Any)
        answer = m_Any(request);
    // An outage has returned above and keeps just its own delay.
    answer.delay += m_Delay;
    return answer;
}

void HttpServer::Send(int connection, const Request& request, const Answer& answer) {
    Wait(request, answer.delay);
    if (answer.hangsUp) return;
    if (!answer.raw.empty()) return SendAll(connection, answer.raw);
    std::string head = "HTTP/1.1 " + std::to_string(answer.status) + " Test\r\nConnection: close\r\n";
    for (const auto& [name, value] : answer.headers) head += name + ": " + value + "\r\n";
    // A Content-Length among the answer's own headers takes precedence, so a test can announce a
    // wrong one.
    if (!answer.hidesLength && Find(answer.headers, "Content-Length").empty())
        head += "Content-Length: " + std::to_string(answer.body.size()) + "\r\n";
    SendAll(connection, head + "\r\n");
    if (request.method == "HEAD") return;
    // With a pause, 5 bytes go as 2 and then 3; without one, the first part is empty.
    const std::size_t half = answer.pause > 0 ? answer.body.size() / 2 : 0;
    SendAll(connection, std::string_view(answer.body).substr(0, half));
    Wait(request, answer.pause);
    SendAll(connection, std::string_view(answer.body).substr(half));
}

void HttpServer::Wait(const Request& request, double seconds) {
    if (seconds <= 0) return;
    std::unique_lock hold(m_Lock);
    // The condition is checked before sleeping, so a request already released does not wait at
    // all. The lock is free meanwhile.
    m_Waking.wait_for(hold, std::chrono::duration<double>(seconds),
                      [&] { return m_MustStop || request.number < m_Released; });
}
