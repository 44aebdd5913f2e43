#pragma once
#include "backend/api/APILogger.h"
#include "backend/api/BaseResponse.h"
#include "backend/api/ErrorCode.h"
#include "engine/http/Http.h"
#include "engine/json/Json.h"
#include "framework/objects/SingletonObject.h"

struct UpdateResult {
    bool ok = false;
    int errorCode = 0;
    bool isRefusal = false;  // of this change; any other failure may be an outage
    bool isAnswered = false; // if only with nonsense
};

// The one client of the backend. Answers come on the main thread, in a later frame.
class APIService : public SingletonObject<APIService> {
    COMPONENT(APIService)
public:
    using Fields = std::vector<std::pair<std::string, std::string>>;

    static inline int& REQUEST_TIME_OUT = Resettable(15); // seconds
    static inline int& UPDATE_TIME_OUT = Resettable(3);   // of the question for configuration versions
    static Text& API_ENDPOINT;                            // a setting; emptied, it switches the backend off
    std::shared_ptr<APILogger> logger;                    // none until the start-up gives one

    static APIService* getInstance() { return SingletonObject::getInstance("APIServices"); }
    static std::string Url(std::string_view path, const Fields& query = {});

    // Without a time-out of its own, or with one of 0 or less, a request has the usual one.
    template <class Response>
    void SendBaseRequest(std::string url, ResponseCallback<Response> callback, int timeout = 0,
                         Fields customHeader = {}) {
        Get(std::move(url), timeout, std::move(customHeader), ReaderFor<Response>(std::move(callback)));
    }
    template <class Response>
    void SendBasePost(std::string url, std::string jsonBody, ResponseCallback<Response> callback,
                      Fields customHeader = {}) {
        Post(std::move(url), std::move(jsonBody), std::move(customHeader), ReaderFor<Response>(std::move(callback)));
    }

    // One change of the player's data, with the digest that proves it whole.
    using OnUpdated = std::function<void(const UpdateResult&)>;
    void V2_BaseUpdate(const Text& token, std::string_view url_path, const Text& data, OnUpdated callback);

private:
    using OnAnswer = std::function<void(const HttpResponse&)>;
    void Get(std::string url, int timeout, Fields customHeader, OnAnswer onAnswer);
    void Post(std::string url, std::string jsonBody, Fields customHeader, OnAnswer onAnswer);
    void Send(HttpRequest request, OnAnswer onAnswer);

    static bool HasContent(const HttpResponse& http);
    Routine ReadElsewhere(std::function<void()> read, std::function<void()> then);

    template <class Response>
    OnAnswer ReaderFor(ResponseCallback<Response> callback) {
        return [this, callback = std::move(callback)](const HttpResponse& http) {
            const auto response = std::make_shared<std::shared_ptr<Response>>();
            const auto tell = [callback, response] { Tell(callback, response->get()); };
            if (!HasContent(http)) return tell();
            StartRoutine(ReadElsewhere(
                [response, text = http.body] { *response = json::Parse<std::shared_ptr<Response>>(text); }, tell));
        };
    }
    template <class Response>
    static void Tell(const ResponseCallback<Response>& callback, const Response* response) {
        if (!callback) return;
        if (!response) return callback(false, ErrorCode::kNoAnswer, nullptr);
        const bool isSuccess = response->success == 1;
        callback(isSuccess, isSuccess ? 0 : response->error_code, response);
    }
};
