#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

struct HttpProgress {
    std::int64_t bytes = 0; // of the body, so far
    float fraction = 0;     // stays 0 where the server tells no length
};
struct HttpRequest {
    enum class Method { Get, Head, Post };
    Method method = Method::Get;
    std::string url;                                          // http and https only
    std::vector<std::pair<std::string, std::string>> headers; // sent in this order
    std::string body;
    float timeout = 15;              // seconds for the whole request; 0: none
    float firstByteTimeout = 0;      // the same for the first byte of the body
    std::size_t mostBytes = 8 << 20; // an answer is held in memory: a longer one counts as none
    std::function<void(HttpProgress)> onProgress;
};
struct HttpResponse {
    int status = 0;           // 0 when there was no answer
    std::string networkError; // empty when there was one
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers;

    bool IsOk() const { return networkError.empty() && status >= 200 && status < 300; }
    std::string Header(std::string_view name) const; // whatever its case
};

// Requests run on other threads; answers come on the main thread in a later frame.
namespace Http {
using Id = std::uint64_t;
Id Send(HttpRequest request, std::function<void(const HttpResponse&)> onAnswer);
void Abort(Id id);                                         // its answer never comes
std::string Escape(std::string_view text);                 // for an address's query, as forms do
bool IsSameHeader(std::string_view a, std::string_view b); // whatever their case
}
