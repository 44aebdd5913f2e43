#include "support/Backend.h"

#include "backend/api/APIService.h"
#include "backend/records/AccountRecords.h"
#include "engine/http/Network.h"
#include "framework/settings/Constants.h"
#include "framework/text/TextUtils.h"

static constexpr char kSalt[] = "eighteen-letters-x";

Row<DBPlayer> Backend::PlayerOf(int id) const {
    const auto player = std::make_shared<DBPlayer>();
    player->id = id;
    std::lock_guard hold(m_Lock);
    const auto name = m_Names.find(id);
    player->username = name == m_Names.end() ? Text("Player " + std::to_string(id)) : name->second;
    if (id == m_SocialPlayer) player->fbid = "42";
    return player;
}
static Row<DBGameData> SaveOf(int id, int level) {
    const auto save = std::make_shared<DBGameData>();
    save->playerId = id;
    save->level = level;
    save->data.emplace();
    return save;
}
static HttpServer::Answer Give(const std::string& data) { return {.body = R"({"success":1,"data":{)" + data + "}}"}; }
static HttpServer::Answer Refuse(int code) { return {.body = json::ToText(BaseResponse{.error_code = code})}; }

Backend::Backend() {
    Network::Pretend(true); // also on a machine without a way out
    m_EndpointBefore = std::exchange(APIService::API_ENDPOINT, m_Server.Url());
    m_SaltBefore = std::exchange(Constants::PASS_PHRASE, kSalt);
    m_Server.On("/v2/player/create_player", [this](const auto&) { return GiveAccount(); });
    m_Server.On("/api/login_device", [this](const auto& request) { return LogIn(request); });
    m_Server.On("/v2/mail/get_mail", [this](const auto& request) { return GiveMail(request); });
    m_Server.On("/v2/giftcode/get_gift_code", [this](const auto& request) { return LookUpGiftCode(request); });
    m_Server.On("/v2/player/check_name", [this](const auto& request) { return CheckName(request); });
    m_Server.On("/api/login_with_fb", [this](const auto& request) { return LogInSocially(request); });
    m_Server.On("/api/register_with_fb", [this](const auto&) { return RegisterSocially(); });
    m_Server.On("/v2/player/load_player_data", [this](const auto& request) { return LoadPlayer(request); });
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

bool Backend::Knows(const std::string& token) const { return token.starts_with(TokenOf(std::atoi(token.c_str()))); }
bool Backend::HasMissed(const std::string& token) const {
    const auto seen = m_Seen.find(token);
    const auto all = m_Revisions.find(std::atoi(token.c_str()));
    return all != m_Revisions.end() && all->second > (seen == m_Seen.end() ? 0 : seen->second);
}

HttpServer::Answer Backend::LogIn(const HttpServer::Request& request) const {
    const std::string token = request.Query("token");
    if (!Knows(token)) return Refuse(ErrorCode::TOKEN_INVALID);
    LoginResponse response;
    response.success = 1;
    const int id = std::atoi(token.c_str());
    response.data.player = PlayerOf(id);
    std::lock_guard hold(m_Lock);
    response.data.need_reload = HasMissed(token);
    if (const auto arena = m_Arenas.find(id); arena != m_Arenas.end()) response.data.player_arena = arena->second;
    if (const auto known = m_Progress.find(id); known != m_Progress.end())
        response.data.game_data = known->second.game_data;
    return {.body = json::ToText(response)};
}

HttpServer::Answer Backend::Take(const HttpServer::Request& request) {
    const std::string token = request.Query("token");
    if (!Knows(token)) return Refuse(ErrorCode::TOKEN_INVALID);
    const Text digest = MyUtils::Md5Sum(request.body + kSalt);
    if (request.Header("hash") != digest) return Refuse(ErrorCode::MD5_CHECK_FAILED);
    std::lock_guard hold(m_Lock);
    if (HasMissed(token)) return Refuse(ErrorCode::ALREADY_LOGIN_ANOTHER_DEVICE);
    const int player = std::atoi(token.c_str());
    m_Seen[token] = ++m_Revisions[player];
    m_Changes.push_back({request.path, request.body});
    Note(player, m_Changes.back());
    return {.body = R"({"success":1})"};
}

template <class T>
void Backend::Keep(Row<T>& known, const std::string& told) {
    const auto row = json::Parse<Row<T>>(told);
    row->id = known ? known->id : ++m_LastRow;
    known = row;
}

template <class T>
static bool IsSame(const T& one, const T& other) {
    return one.getId() == other.getId();
}
static bool IsSame(const DBPlayerMission& one, const DBPlayerMission& other) {
    return one.mission_ref_id == other.mission_ref_id && one.difficulty == other.difficulty;
}

template <class T>
void Backend::Merge(Rows<T>& known, const Rows<T>& told) {
    for (const auto& row : told) {
        row->id = ++m_LastRow;
        std::erase_if(known.Items(), [&](const Row<T>& old) { return IsSame(*old, *row); });
        known.Add(row);
    }
}

void Backend::Note(int playerId, const Change& change) {
    const auto& [path, body] = change;
    GearsData& player = m_Progress[playerId];
    if (path == "/v2/game_data/update_game_data") Keep(player.game_data, body);
    if (path == "/v2/hero/add_new_hero") Merge(player.player_heros, json::Parse<Rows<DBPlayerHero>>(body));
    if (path == "/v2/weapon/add_new_weapon") Merge(player.weapons, json::Parse<Rows<DBPlayerWeapon>>(body));
    if (path == "/v2/mission/update_mission") Merge(player.player_missions, {json::Parse<Row<DBPlayerMission>>(body)});
    if (path == "/v2/strike/update_strike_data") Keep(player.player_strike, body);
    if (path == "/v2/survival/update_survival_data") Keep(player.player_survival, body);
    if (path == "/v2/daily/update_daily_gift")
        Merge(player.player_daily_gift, {json::Parse<Row<DBPlayerDailyGift>>(body)});
    if (path == "/v2/arena/update_player_arena") Keep(m_Arenas[playerId], body);
    if (path != "/v2/player/update_player_data") return;
    if (const Text name = json::Parse<Map<Text, Text>>(body).Get("username"); !name.empty()) m_Names[playerId] = name;
}

void Backend::PlayElsewhere(int playerId, const std::function<void(DBGameData&)>& play) {
    std::lock_guard hold(m_Lock);
    auto& save = m_Progress.at(playerId).game_data;
    save = std::make_shared<DBGameData>(*save);
    play(*save);
    m_Revisions[playerId]++;
}

GearsData Backend::ProgressOf(int playerId) const {
    std::lock_guard hold(m_Lock);
    const auto known = m_Progress.find(playerId);
    return known == m_Progress.end() ? GearsData() : known->second;
}

int Backend::TrophiesOf(int playerId) const {
    std::lock_guard hold(m_Lock);
    const auto arena = m_Arenas.find(playerId);
    return arena == m_Arenas.end() ? 0 : arena->second->trophy;
}

// ---- mail, gift codes and names

void Backend::SendMail(const DBMail& mail) {
    std::lock_guard hold(m_Lock);
    m_Mails.push_back(json::ToText(mail));
}

void Backend::AddGiftCode(const std::string& code, const OfferData& rewards) {
    std::lock_guard hold(m_Lock);
    m_GiftCodes[code] = json::ToText(rewards);
}

HttpServer::Answer Backend::GiveMail(const HttpServer::Request& request) const {
    if (!Knows(request.Query("token"))) return Refuse(ErrorCode::TOKEN_INVALID);
    std::lock_guard hold(m_Lock);
    std::string list;
    for (const std::string& mail : m_Mails) list += (list.empty() ? "" : ",") + mail;
    return Give(R"("mail_list":[)" + list + "]");
}

HttpServer::Answer Backend::LookUpGiftCode(const HttpServer::Request& request) const {
    if (!Knows(request.Query("token"))) return Refuse(ErrorCode::TOKEN_INVALID);
    std::lock_guard hold(m_Lock);
    const auto code = m_GiftCodes.find(request.Query("name_code"));
    return code == m_GiftCodes.end() ? Refuse(ErrorCode::GIFT_CODE_INVALID) : Give(R"("rewards":)" + code->second);
}

HttpServer::Answer Backend::CheckName(const HttpServer::Request& request) const {
    if (!Knows(request.Query("token"))) return Refuse(ErrorCode::TOKEN_INVALID);
    return request.Query("name") == "Taken" ? Refuse(ErrorCode::USERNAME_EXIST) : Give("");
}

// ---- the social account

void Backend::GiveSocialAccountTo(int playerId) { m_SocialPlayer = playerId; }

HttpServer::Answer Backend::LogInSocially(const HttpServer::Request& request) {
    const std::string token = request.Query("token"), mode = request.Query("update_type");
    if (!Knows(token)) return Refuse(ErrorCode::TOKEN_INVALID);
    const int asker = std::atoi(token.c_str());
    if (mode == "1" || !m_SocialPlayer) m_SocialPlayer = asker;
    FBLoginResponse response;
    if (mode == "0" && m_SocialPlayer != asker) {
        response.error_code = ErrorCode::ALREADY_LOGIN_ANOTHER_DEVICE;
        response.data.slevel = kLevel;
    } else {
        response.success = 1;
        response.data = {.token = TokenOf(m_SocialPlayer), .player = PlayerOf(m_SocialPlayer)};
    }
    return {.body = json::ToText(response)};
}

HttpServer::Answer Backend::RegisterSocially() {
    const bool isNew = !m_SocialPlayer;
    if (isNew) m_SocialPlayer = ++m_LastId;
    FBRegisterResponse response;
    response.success = 1;
    response.data = {.token = TokenOf(m_SocialPlayer),
                     .player = PlayerOf(m_SocialPlayer),
                     .game_data = SaveOf(m_SocialPlayer, isNew ? 1 : kLevel),
                     .is_new_user = isNew};
    return {.body = json::ToText(response)};
}

HttpServer::Answer Backend::LoadPlayer(const HttpServer::Request& request) {
    const std::string token = request.Query("token");
    const int id = std::atoi(token.c_str());
    LoadAllGearsResponse response;
    response.success = 1;
    response.data = ProgressOf(id);
    if (!Knows(token)) return Refuse(ErrorCode::TOKEN_INVALID);
    response.data.player = PlayerOf(id);
    if (!response.data.game_data && id == m_SocialPlayer) response.data.game_data = SaveOf(id, kLevel);
    std::lock_guard hold(m_Lock);
    m_Seen[token] = m_Revisions[id];
    return {.body = json::ToText(response)};
}
