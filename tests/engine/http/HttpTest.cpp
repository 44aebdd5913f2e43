#include "engine/http/Http.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>

#include "support/Await.h"
#include "support/HttpServer.h"

static constexpr std::chrono::seconds kSilence{20};

// The program's own: of names that end in ".silent", the name server says nothing.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    if (name && std::string_view(name).ends_with(".silent")) {
        std::this_thread::sleep_for(kSilence);
        return EAI_AGAIN;
    }
    static const auto ask = reinterpret_cast<decltype(&getaddrinfo)>(::dlsym(RTLD_NEXT, "getaddrinfo"));
    return ask(name, service, hints, found);
}

namespace {

using Method = HttpRequest::Method;

class Requests : public testing::Test {
protected:
    HttpResponse Fetch(HttpRequest request) {
        std::optional<HttpResponse> answer;
        const auto frame = Time::Frame();
        Http::Send(std::move(request), [&](const HttpResponse& response) {
            EXPECT_GT(Time::Frame(), frame) << "never inside the call";
            answer = response;
        });
        EXPECT_TRUE(Await(world, [&] { return answer.has_value(); }));
        return answer.value_or(HttpResponse());
    }
    World world;
    HttpServer server;
};

TEST_F(Requests, AnAnswerThatIsTooLongCountsAsNone) {
    server.On("/long", {.body = std::string(100'000, 'x')});
    EXPECT_TRUE(Fetch({.url = server.Url("/long"), .mostBytes = 100'000}).IsOk());
    const HttpResponse cut = Fetch({.url = server.Url("/long"), .mostBytes = 99'999});
    EXPECT_EQ(cut.status, 0);
    EXPECT_EQ(cut.body, "");
}

TEST_F(Requests, CarryExactBytesAndOrderedHeaders) {
    std::string bytes(3'000'000, 'x');
    bytes.replace(0, 4, "\0\xff\r\n", 4);
    server.On("/echo", [](const HttpServer::Request& r) {
        return HttpServer::Answer{.status = 201, .body = r.body, .headers = {{"X-Kind", " spaced "}}};
    });
    const HttpResponse response =
        Fetch({.method = Method::Post,
               .url = server.Url("/echo?token=" + Http::Escape("a b&c=d/é|")),
               .headers = {{"Zeta", "1"}, {"alpha", ""}, {"Content-Type", "application/json"}},
               .body = bytes});
    EXPECT_EQ(response.status, 201);
    EXPECT_TRUE(response.IsOk());
    EXPECT_TRUE(response.body == bytes);
    EXPECT_EQ(response.Header("x-kind"), "spaced");

    const auto request = server.Requests().at(0);
    EXPECT_EQ(request.method, "POST");
    EXPECT_EQ(request.Query("token"), "a b&c=d/é|");
    HttpServer::Fields own;
    for (const auto& header : request.headers)
        if (header.first != "Host" && header.first != "Accept" && header.first != "Content-Length")
            own.push_back(header);
    EXPECT_EQ(own, (HttpServer::Fields{{"Zeta", "1"}, {"alpha", ""}, {"Content-Type", "application/json"}}));
}

TEST_F(Requests, TellTheSizeByHead) {
    server.On("/file", {.body = std::string(1234, 'x')});
    const HttpResponse response = Fetch({.method = Method::Head, .url = server.Url("/file")});
    EXPECT_EQ(response.Header("Content-Length"), "1234");
    EXPECT_EQ(response.body, "");
}

TEST_F(Requests, KnowAStatusFromANetworkError) {
    server.On("/broken", {.status = 500, .body = "why"});
    server.On("/silent", {.delay = 30});
    server.On("/slow", {.body = "12", .pause = 30});
    server.On("/gone", {.hangsUp = true});
    server.On("/nonsense", {.raw = "hello"});
    server.On("/file", {.status = 302, .headers = {{"Location", "file:///etc/passwd"}}});

    const HttpResponse broken = Fetch({.url = server.Url("/broken")});
    EXPECT_EQ(broken.status, 500);
    EXPECT_EQ(broken.networkError, "");
    EXPECT_EQ(broken.body, "why");

    const HttpRequest failing[] = {
        {.url = server.Url("/silent"), .timeout = 0.1f},
        {.url = server.Url("/silent"), .timeout = 0, .firstByteTimeout = 0.1f},
        {.url = server.Url("/slow"), .timeout = 0.3f, .firstByteTimeout = 0.1f},
        {.url = server.Url("/gone")},
        {.url = server.Url("/nonsense")},
        {.url = server.Url("/file")},
        {.url = "file:///etc/passwd"},
        {.url = ""},
        {.url = server.Url("/broken"), .headers = {{"A", "1\r\nB: 2"}}},
    };
    for (const HttpRequest& request : failing) {
        const HttpResponse response = Fetch(request);
        EXPECT_NE(response.networkError, "") << request.url;
        EXPECT_EQ(response.status, 0) << request.url;
        EXPECT_EQ(response.body, "") << request.url;
    }
    server.GoDown();
    EXPECT_NE(Fetch({.url = server.Url("/broken")}).networkError, "");
    server.ComeBack();
    EXPECT_EQ(Fetch({.url = server.Url("/broken")}).status, 500);
}

TEST_F(Requests, FollowRedirects) {
    server.On("/old", {.status = 302, .headers = {{"Location", "/new"}, {"X-Old", "1"}}});
    server.On("/new", {.body = "here"});
    const HttpResponse response = Fetch({.url = server.Url("/old")});
    EXPECT_EQ(response.body, "here");
    EXPECT_EQ(response.Header("X-Old"), "");
}

TEST_F(Requests, ReportProgressAndStopWhenAborted) {
    server.On("/large", {.body = std::string(200'000, 'x'), .pause = 30});
    std::vector<float> progress;
    bool isAnswered = false;
    const Http::Id id =
        Http::Send({.url = server.Url("/large"), .onProgress = [&](HttpProgress p) { progress.push_back(p.fraction); }},
                   [&](const HttpResponse&) { isAnswered = true; });
    ASSERT_TRUE(Await(world, [&] { return !progress.empty() && progress.back() == 0.5f; }));
    Http::Abort(id);
    server.On("/small", {.body = "s"});
    Fetch({.url = server.Url("/small")}); // the aborted one would have been told before
    EXPECT_FALSE(isAnswered);
}

TEST_F(Requests, AreNotHeldUpByOthers) {
    server.On("/slow", {.delay = 30});
    server.On("/quick", {.body = "q"});
    for (int i = 0; i < 20; i++) Http::Send({.url = server.Url("/slow")}, nullptr);
    EXPECT_EQ(Fetch({.url = server.Url("/quick")}).body, "q");
}

TEST(Request, DoesntWaitForASilentNameServerLongerThanItMay) {
    const auto start = std::chrono::steady_clock::now();
    {
        World world;
        bool isAnswered = false;
        Http::Send({.url = "http://one.silent/", .timeout = 0.3f}, [&](const HttpResponse&) { isAnswered = true; });
        EXPECT_TRUE(Await(world, [&] { return isAnswered; }));
        Http::Send({.url = "http://two.silent/"}, nullptr);
        std::this_thread::sleep_for(std::chrono::milliseconds(100)); // the end meets it on its way
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, kSilence / 2);
}

}
