/*
 * Sends requests to the backend and hands their answers on as typed responses. Get and Post build
 * a request, and both pass it to Send, which adds the platform and version headers, times the
 * exchange and logs it with tokens redacted. A reader made by ReaderFor then parses a body with
 * content through ReadElsewhere and tells the caller. V2_BaseUpdate goes the same way but also
 * separates refusals from other failures.
 */
#include "backend/api/APIService.h"

#include "backend/api/Redacted.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/Settings.h"
#include "framework/text/TextUtils.h"

REFLECT_COMPONENT(APIService, Component, FIELDS(), METHODS())

Text& APIService::API_ENDPOINT = BuildValue(Settings::Get("api_endpoint"));

// Names and values are escaped, the path isn't. With a=1 and b=2 the query becomes "?a=1&b=2".
std::string APIService::Url(std::string_view path, const Fields& query) {
    std::string url = API_ENDPOINT + std::string(path);
    char separator = '?';
    for (const auto& [name, value] : query) {
        url += separator + Http::Escape(name) + "=" + Http::Escape(value);
        separator = '&';
    }
    return url;
}

// Operators may have set it to nothing, and a silent backend would never be given up.
static float UsualTimeOut() {
    constexpr int kOtherwise = 15;
    return float(APIService::REQUEST_TIME_OUT > 0 ? APIService::REQUEST_TIME_OUT : kOtherwise);
}

void APIService::Get(std::string url, int timeout, Fields customHeader, OnAnswer onAnswer) {
    if (SimpleLog::IsOn()) SimpleLog::Log("Request: " + Redacted(url));
    Send({.url = std::move(url),
          .headers = std::move(customHeader),
          .timeout = timeout > 0 ? float(timeout) : UsualTimeOut()},
         std::move(onAnswer));
}

void APIService::Post(std::string url, std::string jsonBody, Fields customHeader, OnAnswer onAnswer) {
    if (SimpleLog::IsOn())
        SimpleLog::Log("Game API request POST: Url: " + Redacted(url) + " - Body: " + Redacted(jsonBody));
    customHeader.insert(customHeader.begin(), {"Content-Type", "application/json; charset=utf-8"});
    Send({.method = HttpRequest::Method::Post,
          .url = std::move(url),
          .headers = std::move(customHeader),
          .body = std::move(jsonBody),
          .timeout = UsualTimeOut()},
         std::move(onAnswer));
}

static std::string PathOf(const std::string& url) {
    const std::string address = url.substr(0, url.find('?'));
    const std::size_t scheme = address.find("://");
    // Starts past "://" so that its slashes aren't taken for the path; an address with nothing
    // after the host gives "/".
    const std::size_t path = address.find('/', scheme == std::string::npos ? 0 : scheme + 3);
    return path == std::string::npos ? "/" : address.substr(path);
}

void APIService::Send(HttpRequest request, OnAnswer onAnswer) {
    request.headers.emplace_back("_hm_platform", MyUtils::GetCurrentRuntimePlatform());
    request.headers.emplace_back("_hm_version", std::to_string(Constants::CONFIG_VERSION));
    // Taken before the request is moved away, and redacted because the callback logs it.
    const std::string url = Redacted(request.url);
    Http::Send(std::move(request), [url, log = logger, start = Time::RealNow(), onAnswer](const HttpResponse& http) {
        if (log) log->LogTime(PathOf(url), float(Time::RealNow() - start));
        if (SimpleLog::IsOn())
            SimpleLog::Log("Game API response: url: " + url + " - statusCode:" + std::to_string(http.status) +
                           " - data:" + Redacted(http.body));
        onAnswer(http);
    });
}

bool APIService::HasContent(const HttpResponse& http) {
    // A 304 counts only if a body came with it, since there would be nothing to parse.
    return http.networkError.empty() && (http.status == 200 || http.status == 304) && !http.body.empty();
}

// A body that can't be parsed is only logged; then() still runs, finds the response null and
// reports kNoAnswer, so the caller isn't left waiting.
Routine APIService::ReadElsewhere(std::function<void()> read, std::function<void()> then) {
    Job reading = RunJob(std::move(read));
    try {
        co_await reading;
    } catch (const std::exception& error) {
        Log::Caught("answer of the backend", error.what());
    }
    then();
}

void APIService::V2_BaseUpdate(const Text& token, std::string_view url_path, const Text& data, OnUpdated callback) {
    const Text hash = MyUtils::Md5Sum(data + Constants::PASS_PHRASE);
    // Shared because the reader is built before the answer exists. It must be set before read
    // runs, which calls back at once when there is no content.
    const auto isAnswered = std::make_shared<bool>(false);
    const auto read = ReaderFor<BaseResponse>([=](bool ok, int errorCode, const BaseResponse* answer) {
        callback({.ok = ok,
                  .errorCode = errorCode,
                  .isRefusal = !ok && answer && errorCode != ErrorCode::SERVER_ERROR,
                  .isAnswered = *isAnswered});
    });
    Post(Url(url_path, {{"token", token}}), data, {{"hash", hash}}, [=](const HttpResponse& http) {
        *isAnswered = http.networkError.empty();
        read(http);
    });
}
