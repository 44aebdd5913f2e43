#pragma once
#include "backend/records/AccountRecords.h"
#include "data/records/TextConfig.h"
#include "support/HttpServer.h"

// A small backend on this machine, which the game speaks to while it lives. It gives accounts, knows its players by
// their tokens, checks digests and keeps every change that it takes:
//
//     Backend backend;
//     backend.GoDown(); ... backend.ComeBack();
//     backend.SetOutage(HttpServer::Answer{.status = 500}); ... backend.SetOutage(std::nullopt);
//     backend.On("/api/update_version", {.body = "nonsense"});
//     ... backend.Changes() ... backend.ProgressOf(7).game_data->gold ...
class Backend {
public:
    struct Change {
        std::string path, body;
        bool operator==(const Change&) const = default;
    };
    static constexpr int kFirstId = 7;

    Backend();
    ~Backend();

    void On(const std::string& path, HttpServer::Answer answer) { m_Server.On(path, std::move(answer)); }
    void GoDown() { m_Server.GoDown(); }
    void ComeBack() { m_Server.ComeBack(); }
    void Release() { m_Server.Release(); }
    void SetOutage(std::optional<HttpServer::Answer> answer) { m_Server.SetOutage(std::move(answer)); }
    void SetDelay(double seconds) { m_Server.SetDelay(seconds); }
    std::vector<HttpServer::Request> Requests() const { return m_Server.Requests(); }
    int Count(std::string_view path) const { return m_Server.Count(path); }
    std::vector<Change> Changes() const;
    // As its changes add up: save row, heroes, weapons, missions, strike, survival and daily gifts. The rows have
    // numbers of its own.
    GearsData ProgressOf(int playerId) const;
    // On another device. One that hasn't seen it must load the player before it may change anything.
    void PlayElsewhere(int playerId, const std::function<void(DBGameData&)>& play);
    int TrophiesOf(int playerId) const;

    // What it knows beyond accounts. Every name is free but "Taken".
    void SendMail(const DBMail& mail);
    void AddGiftCode(const std::string& code, const OfferData& rewards);
    void GiveSocialAccountTo(int playerId); // there is one; a player that is loaded whole is of kLevel
    static constexpr int kLevel = 20;

    static std::string TokenOf(int playerId) { // another device of his has some more letters
        return std::to_string(playerId) + "|a secret/" + std::to_string(playerId);
    }

private:
    HttpServer::Answer GiveAccount();
    HttpServer::Answer LogIn(const HttpServer::Request& request) const;
    HttpServer::Answer Take(const HttpServer::Request& request);
    HttpServer::Answer GiveMail(const HttpServer::Request& request) const;
    HttpServer::Answer LookUpGiftCode(const HttpServer::Request& request) const;
    HttpServer::Answer CheckName(const HttpServer::Request& request) const;
    HttpServer::Answer LogInSocially(const HttpServer::Request& request);
    HttpServer::Answer RegisterSocially();
    HttpServer::Answer LoadPlayer(const HttpServer::Request& request);
    void Note(int playerId, const Change& change);
    template <class T>
    void Keep(Row<T>& known, const std::string& told);
    template <class T>
    void Merge(Rows<T>& known, const Rows<T>& told);
    Row<DBPlayer> PlayerOf(int id) const;
    bool Knows(const std::string& token) const;
    bool HasMissed(const std::string& token) const;

    Text m_EndpointBefore, m_SaltBefore;
    mutable std::mutex m_Lock;
    std::vector<Change> m_Changes;
    std::map<int, GearsData> m_Progress; // by player
    std::map<int, Row<DBPlayerArena>> m_Arenas;
    std::map<int, Text> m_Names;
    std::map<int, int> m_Revisions;    // changes by player
    std::map<std::string, int> m_Seen; // how many of them, by token
    std::vector<std::string> m_Mails;  // as JSON
    std::map<std::string, std::string> m_GiftCodes;
    std::atomic<int> m_SocialPlayer = 0;
    int m_LastId = kFirstId - 1, m_LastRow = 500;
    HttpServer m_Server; // its threads end before the rest
};
