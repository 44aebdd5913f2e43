#pragma once
#include <mutex>
#include <thread>

#include "engine/http/Http.h"

// One request on its way. The worker's thread owns it, but for the two counts.
struct HttpTransfer {
    Http::Id id = 0;
    HttpRequest request;
    HttpResponse response;
    std::atomic<std::int64_t> bytesExpected{0}, bytesReceived{0};
    double mustAnswerBy = 0; // in the worker's time; 0: whenever
    void* handle = nullptr;
    void* headers = nullptr;
};
using HttpTransferRef = std::shared_ptr<HttpTransfer>;

// Carries out all requests on one thread of its own.
class HttpWorker {
public:
    HttpWorker();
    ~HttpWorker();
    void Add(HttpTransferRef transfer);
    void Abort(Http::Id id);
    std::vector<HttpTransferRef> TakeFinished();

private:
    void Run();
    void TakeOrders();
    void Start(const HttpTransferRef& transfer);
    void CollectAnswers();
    void DropSilent();
    void Finish(const HttpTransferRef& transfer, std::string networkError);
    void Release(HttpTransfer& transfer);

    void* m_Multi;
    std::vector<HttpTransferRef> m_Running; // the thread's own

    std::mutex m_Lock;
    std::vector<HttpTransferRef> m_New, m_Finished;
    std::vector<Http::Id> m_Aborted;
    std::atomic<bool> m_MustStop{false};
    std::thread m_Thread;
};
