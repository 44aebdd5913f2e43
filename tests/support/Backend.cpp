#include "support/Backend.h"

#include "backend/api/APIService.h"
#include "backend/records/AccountRecords.h"
#include "engine/http/Network.h"
#include "framework/settings/Constants.h"
#include "framework/text/TextUtils.h"

static constexpr char kSalt[] = "eighteen-letters-x";

static Row<DBPlayer> PlayerOf(int id) {
    const auto player = std::make_shared<DBPlayer>();
    player->id = id;
    player->username = "Player " + std::to_string(id);
    return player;
}
static HttpServer::Answer Refuse(int code) { return {.body = json::ToText(BaseResponse{.error_code = code})}; }

Backend::Backend() {
    Network::Pretend(true); // also on a machine without a way out
    m_EndpointBefore = std::exchange(APIService::API_ENDPOINT, m_Server.Url());
    m_SaltBefore = std::exchange(Constants::PASS_PHRASE, kSalt);
    m_Server.On("/v2/player/create_player", [this](const auto&) { return GiveAccount(); });
    m_Server.On("/api/login_device", [this](const auto& request) { return LogIn(request); });
    m_Server.OnAny([this](const auto& request) { return Take(request); });
}
Backend::~Backend() {
    Network::Pretend(std::nullopt);
    APIService::API_ENDPOINT = m_EndpointBefore;
    Constants::PASS_PHRASE = m_SaltBefore;
}

std::vector<Backend::Change> Backend::Changes() const {
    std::lock_guard hold(m_Lock);
    return m_Changes;
}

HttpServer::Answer Backend::GiveAccount() {
    V2_CreatePlayerResponse response;
    response.success = 1;
    response.data.player = PlayerOf(++m_LastId);
    response.data.token = TokenOf(m_LastId);
    return {.body = json::ToText(response)};
}

bool Backend::Knows(const std::string& token) const { return token == TokenOf(std::atoi(token.c_str())); }

HttpServer::Answer Backend::LogIn(const HttpServer::Request& request) const {
    const std::string token = request.Query("token");
    if (!Knows(token)) return Refuse(ErrorCode::TOKEN_INVALID);
    LoginResponse response;
    response.success = 1;
    response.data.player = PlayerOf(std::atoi(token.c_str()));
    return {.body = json::ToText(response)};
}

HttpServer::Answer Backend::Take(const HttpServer::Request& request) {
    if (!Knows(request.Query("token"))) return Refuse(ErrorCode::TOKEN_INVALID);
    const Text digest = MyUtils::Md5Sum(request.body + kSalt);
    if (request.Header("hash") != digest) return Refuse(ErrorCode::MD5_CHECK_FAILED);
    std::lock_guard hold(m_Lock);
    m_Changes.push_back({request.path, request.body});
    return {.body = R"({"success":1})"};
}
