#pragma once
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

// A server on this machine. It answers by path, can be slow, silent, down or talk nonsense, and remembers what it was
// asked:
//
//     HttpServer server;
//     server.On("/player", {.body = R"({"success":1})"});
//     server.On("/login", [](const HttpServer::Request& r) { return HttpServer::Answer{.body = r.Query("token")}; });
//     ... server.Url("/player") ... server.Requests().back().Header("hash") ...
//
// Handlers run on the server's threads, one at a time.
class HttpServer {
public:
    using Fields = std::vector<std::pair<std::string, std::string>>;
    struct Request {
        std::string method, path;
        Fields query;   // decoded
        Fields headers; // as they came, in order
        std::string body;
        std::size_t number = 0; // how many came before

        std::string Query(std::string_view name) const; // empty when there is none
        std::string Header(std::string_view name) const;
    };
    struct Answer {
        int status = 200;
        std::string body;
        Fields headers;
        double delay = 0;     // seconds before the first byte
        double pause = 0;     // seconds in the middle of the body
        bool hangsUp = false; // without a word
        bool hidesLength = false;
        std::string raw; // sent as it is, instead of all the above
    };
    static constexpr double kUntilReleased = 600; // a delay or a pause that no busy machine outlasts
    using Handler = std::function<Answer(const Request&)>;

    HttpServer();
    ~HttpServer();
    HttpServer(const HttpServer&) = delete;

    std::string Url(std::string_view path = "") const;
    // A handler or a fixed answer; it replaces the one before. Any other path is a 404.
    template <std::invocable<const Request&> F>
    void On(const std::string& path, F handler) {
        SetHandler(path, std::move(handler));
    }
    void On(const std::string& path, Answer answer);
    void OnAny(Handler handler);                  // for the paths without a handler
    void GoDown();                                // refuses connections
    void ComeBack();                              // at the same address
    void Release();                               // what has been asked so far waits no longer
    void SetOutage(std::optional<Answer> answer); // to everything, with no handler asked; none ends it
    void SetDelay(double seconds);                // of every answer, on top of its own

    std::vector<Request> Requests() const;
    int Count(std::string_view path) const; // of requests for this path

private:
    void SetHandler(const std::string& path, Handler handler);
    int Bind();
    void Listen();
    void Accept(int listener);
    void Serve(int connection);
    Answer Ask(Request& request);
    void Send(int connection, const Request& request, const Answer& answer);
    void Wait(const Request& request, double seconds);

    mutable std::mutex m_Lock;
    std::condition_variable m_Waking;
    bool m_MustStop = false;
    std::size_t m_Released = 0;
    std::optional<Answer> m_Outage;
    double m_Delay = 0;
    int m_Port = 0, m_Listener = -1;
    int m_Place; // never listens; keeps the port from others while the server is down
    std::map<std::string, Handler, std::less<>> m_Handlers;
    Handler m_Any;
    std::vector<Request> m_Requests;
    std::vector<int> m_Open;
    std::thread m_Acceptor;
    std::vector<std::thread> m_Servers;
};
