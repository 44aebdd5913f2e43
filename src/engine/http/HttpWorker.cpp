/*
 * Runs transfers with libcurl's multi interface on a thread of its own. Add and Abort leave orders
 * under m_Lock and wake the thread; Run takes them, lets curl work, collects what has ended and
 * drops silent servers, and Finish puts results where TakeFinished picks them up. m_Running
 * belongs to that thread alone and needs no lock; the destructor touches it only after joining.
 */
#include "engine/http/HttpWorker.h"

#include <curl/curl.h>

namespace {

constexpr int kPollMilliseconds = 50; // how exactly a silent server is noticed

double Now() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(now).count();
}

std::string_view Trim(std::string_view text) {
    while (!text.empty() && std::strchr(" \t\r\n", text.front())) text.remove_prefix(1);
    while (!text.empty() && std::strchr(" \t\r\n", text.back())) text.remove_suffix(1);
    return text;
}

std::size_t OnHeader(const char* data, std::size_t, std::size_t size, HttpTransfer* transfer) {
    const std::string_view line(data, size);
    auto& headers = transfer->response.headers;
    if (line.starts_with("HTTP/")) headers.clear(); // after a redirect
    if (const auto colon = line.find(':'); colon != std::string_view::npos)
        headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
    return size;
}
std::size_t OnBody(const char* data, std::size_t, std::size_t size, HttpTransfer* transfer) {
    // A count other than the one received makes curl fail the transfer, and Finish then discards
    // the part that has come, so nobody gets a body cut short.
    if (transfer->response.body.size() + size > transfer->request.mostBytes) return 0; // which ends the transfer
    transfer->mustAnswerBy = 0;
    transfer->response.body.append(data, size);
    return size;
}
int OnProgress(HttpTransfer* transfer, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    transfer->bytesExpected = total;
    transfer->bytesReceived = now;
    return 0;
}

bool HoldsLineBreak(const std::string& text) { return text.find_first_of("\r\n") != std::string::npos; }

curl_slist* MakeHeaders(const HttpRequest& request) {
    curl_slist* list = nullptr;
    bool hasType = false;
    for (const auto& [name, value] : request.headers) {
        // To curl, "Name;" is a header with an empty value, whereas "Name:" would remove the
        // header.
        list = curl_slist_append(list, (value.empty() ? name + ";" : name + ": " + value).c_str());
        hasType |= Http::IsSameHeader(name, "Content-Type");
    }
    // What the library would add of its own accord.
    if (!hasType) list = curl_slist_append(list, "Content-Type:");
    // A colon with nothing after it removes curl's own header. Otherwise a POST would be labelled
    // as form data, and a large body could be held back for a 100 Continue.
    return curl_slist_append(list, "Expect:");
}

}

HttpWorker::HttpWorker() {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) throw std::runtime_error(curl_easy_strerror(ready));
    m_Multi = curl_multi_init();
    m_Thread = std::thread([this] { Run(); });
}
HttpWorker::~HttpWorker() {
    m_MustStop = true;
    // Without this the thread could sleep in its poll for up to a minute before it sees the flag.
    curl_multi_wakeup(m_Multi);
    m_Thread.join();
    for (const auto& transfer : m_Running) Release(*transfer);
    curl_multi_cleanup(m_Multi);
}

void HttpWorker::Add(HttpTransferRef transfer) {
    std::lock_guard hold(m_Lock);
    m_New.push_back(std::move(transfer));
    curl_multi_wakeup(m_Multi);
}
void HttpWorker::Abort(Http::Id id) {
    std::lock_guard hold(m_Lock);
    m_Aborted.push_back(id);
    curl_multi_wakeup(m_Multi);
}
std::vector<HttpTransferRef> HttpWorker::TakeFinished() {
    std::lock_guard hold(m_Lock);
    return std::exchange(m_Finished, {});
}

void HttpWorker::Run() {
    while (!m_MustStop) {
        TakeOrders();
        int running = 0;
        curl_multi_perform(m_Multi, &running);
        CollectAnswers();
        DropSilent();
        // A wakeup sent before the poll makes it return at once, so an order that arrives after
        // TakeOrders isn't left lying. While transfers run, the short limit brings DropSilent its
        // turn.
        curl_multi_poll(m_Multi, nullptr, 0, running ? kPollMilliseconds : 60'000, nullptr);
    }
}

void HttpWorker::TakeOrders() {
    std::vector<HttpTransferRef> added;
    std::vector<Http::Id> aborted;
    {
        std::lock_guard hold(m_Lock);
        added.swap(m_New);
        aborted.swap(m_Aborted);
    }
    // The lock is free again by now, as Start may reach Finish, which takes it. Starting comes
    // before removing, so a transfer added and aborted in the same turn is found in m_Running.
    for (const auto& transfer : added) Start(transfer);
    std::erase_if(m_Running, [&](const HttpTransferRef& transfer) {
        if (std::find(aborted.begin(), aborted.end(), transfer->id) == aborted.end()) return false;
        Release(*transfer);
        return true;
    });
}

void HttpWorker::Start(const HttpTransferRef& transfer) {
    const HttpRequest& request = transfer->request;
    // Listed before anything can fail, because Finish expects to remove it from here.
    m_Running.push_back(transfer);
    for (const auto& [name, value] : request.headers)
        if (HoldsLineBreak(name) || HoldsLineBreak(value)) return Finish(transfer, "a header holds a line break");

    CURL* handle = curl_easy_init();
    curl_slist* headers = MakeHeaders(request);
    transfer->handle = handle;
    transfer->headers = headers;
    // curl reads the value through C varargs, so its type must fit exactly: 1L, not 1. It doesn't
    // copy the body given as POSTFIELDS; the transfer held in m_Running keeps that alive.
    const auto set = [handle](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // its end doesn't wait for a silent name server
    set(CURLOPT_HTTPHEADER, headers);
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    if (request.method == HttpRequest::Method::Head) set(CURLOPT_NOBODY, 1L);
    if (request.method == HttpRequest::Method::Post) {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
    }
    set(CURLOPT_HEADERFUNCTION, &OnHeader);
    set(CURLOPT_HEADERDATA, transfer.get());
    set(CURLOPT_WRITEFUNCTION, &OnBody);
    set(CURLOPT_WRITEDATA, transfer.get());
    set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
    set(CURLOPT_XFERINFODATA, transfer.get());
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_PRIVATE, transfer.get());
    // Counts from here, so looking up the name and connecting use up this time too.
    if (request.firstByteTimeout > 0) transfer->mustAnswerBy = Now() + request.firstByteTimeout;
    curl_multi_add_handle(m_Multi, handle);
}

void HttpWorker::CollectAnswers() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_Multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        // Copied now, as the message is no longer valid once Finish has released the handle.
        const CURLcode result = message->data.result;
        const auto isIt = [&](const HttpTransferRef& t) { return t->handle == message->easy_handle; };
        // A copy, not a reference into m_Running, since Finish erases the entry there and still
        // needs the transfer afterwards. The search finds it because Start lists a transfer before
        // giving its handle to curl.
        const HttpTransferRef transfer = *std::find_if(m_Running.begin(), m_Running.end(), isIt);
        long status = 0;
        curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
        transfer->response.status = static_cast<int>(status);
        Finish(transfer, result == CURLE_OK ? "" : curl_easy_strerror(result));
    }
}

void HttpWorker::DropSilent() {
    const double now = Now();
    // Goes over a copy, since Finish removes entries from the list itself. CollectAnswers has run
    // just before, so an answer completed in this turn wins over the deadline.
    for (const HttpTransferRef& transfer : std::vector(m_Running))
        if (transfer->mustAnswerBy > 0 && now >= transfer->mustAnswerBy) Finish(transfer, "the server is silent");
}

void HttpWorker::Finish(const HttpTransferRef& transfer, std::string networkError) {
    // Comes first: once in m_Finished, the response is the main thread's to read, and no callback
    // may write to it any more.
    Release(*transfer);
    if (!networkError.empty()) transfer->response = {.networkError = std::move(networkError)};
    std::erase(m_Running, transfer);
    std::lock_guard hold(m_Lock);
    m_Finished.push_back(transfer);
}

void HttpWorker::Release(HttpTransfer& transfer) {
    if (!transfer.handle) return;
    // The order matters to curl: the handle leaves the multi handle before it is cleaned up, and
    // the header list is freed last because the handle refers to it until then.
    curl_multi_remove_handle(m_Multi, transfer.handle);
    curl_easy_cleanup(transfer.handle);
    curl_slist_free_all(static_cast<curl_slist*>(transfer.headers));
    transfer.handle = transfer.headers = nullptr;
}
