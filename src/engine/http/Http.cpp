/*
 * Sends web requests from the main thread and hands their answers back on it. Send files the
 * handlers under a new id and passes the transfer to the worker; in the input phase Report takes
 * what has finished, tells progress and then calls the handlers still waiting. The handlers stay
 * in m_Waiting and don't travel with the request, so the worker's thread has no part in calling
 * them.
 */
#include "engine/http/Http.h"

#include "engine/http/HttpWorker.h"

namespace {

// The main thread's side: who waits for what.
class Client {
public:
    Client() {
        World::Get().On(Phase::Input, [this] { Report(); });
    }
    Http::Id Send(HttpRequest request, std::function<void(const HttpResponse&)> onAnswer) {
        auto transfer = std::make_shared<HttpTransfer>();
        // Counted up before use, so ids begin at 1.
        transfer->id = ++m_Last;
        auto onProgress = std::exchange(request.onProgress, nullptr); // it belongs to this thread
        transfer->request = std::move(request);
        m_Waiting[m_Last] = {transfer, std::move(onAnswer), std::move(onProgress)};
        m_Worker.Add(transfer);
        return m_Last;
    }
    void Abort(Http::Id id) {
        // Erasing the entry is what keeps the answer away, even if the worker has already
        // finished: Report then finds no one waiting.
        if (m_Waiting.erase(id)) m_Worker.Abort(id);
    }

private:
    struct Waiting {
        HttpTransferRef transfer;
        std::function<void(const HttpResponse&)> onAnswer;
        std::function<void(HttpProgress)> onProgress;
        std::int64_t reported = 0;
    };
    void Report() {
        // Taken before the progress is read, so the last bytes of a finished transfer are told
        // before its answer.
        const auto finished = m_Worker.TakeFinished();
        ReportProgress();
        for (const HttpTransferRef& transfer : finished) {
            // Moved out of the map before the call, so the handler may send or abort without
            // disturbing its own entry.
            const auto waiting = m_Waiting.extract(transfer->id);
            if (waiting.empty() || !waiting.mapped().onAnswer) continue;
            World::Guard("answer to a request", [&] { waiting.mapped().onAnswer(transfer->response); });
        }
    }
    void ReportProgress() {
        // Collected first: who hears them may send or abort.
        std::vector<std::pair<std::function<void(HttpProgress)>, HttpProgress>> news;
        for (auto& [id, waiting] : m_Waiting) {
            const std::int64_t bytes = waiting.transfer->bytesReceived, total = waiting.transfer->bytesExpected;
            if (!waiting.onProgress || bytes == waiting.reported) continue;
            waiting.reported = bytes;
            news.emplace_back(waiting.onProgress, HttpProgress{bytes, total > 0 ? float(bytes) / float(total) : 0});
        }
        for (const auto& [tell, progress] : news) World::Guard("progress of a request", [&] { tell(progress); });
    }

    std::map<Http::Id, Waiting> m_Waiting;
    Http::Id m_Last = 0;
    HttpWorker m_Worker;
};

}

std::string HttpResponse::Header(std::string_view name) const {
    for (const auto& [header, value] : headers)
        if (Http::IsSameHeader(header, name)) return value;
    return "";
}

namespace Http {

Id Send(HttpRequest request, std::function<void(const HttpResponse&)> onAnswer) {
    return World::Get().Module<Client>().Send(std::move(request), std::move(onAnswer));
}
void Abort(Id id) { World::Get().Module<Client>().Abort(id); }

std::string Escape(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        const bool isPlain = (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
                             std::string_view("*-._").find(c) != std::string_view::npos;
        char code[4];
        // Without the cast a byte above 127 could be widened as a negative number: 0xC3 must
        // become %C3, not %FFFFFFC3. The buffer holds the sign, two digits and the closing zero.
        std::snprintf(code, sizeof code, "%%%02X", static_cast<unsigned char>(c));
        escaped += isPlain ? std::string(1, c) : c == ' ' ? "+" : code;
    }
    return escaped;
}

bool IsSameHeader(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    // Lengths count too, so Accept doesn't match Accept-Language.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

}
