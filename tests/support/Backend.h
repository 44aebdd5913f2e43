#pragma once
#include "data/records/PlayerAccount.h"
#include "support/HttpServer.h"

// A small backend on this machine, which the game speaks to while it lives. It gives accounts, knows its players by
// their tokens, checks digests and keeps every change that it takes:
//
//     Backend backend;
//     backend.GoDown(); ... backend.ComeBack();
//     backend.On("/api/update_version", {.body = "nonsense"});
//     ... backend.Changes() ...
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
    std::vector<HttpServer::Request> Requests() const { return m_Server.Requests(); }
    int Count(std::string_view path) const { return m_Server.Count(path); }
    std::vector<Change> Changes() const;
    static std::string TokenOf(int playerId) {
        return std::to_string(playerId) + "|a secret/" + std::to_string(playerId);
    }

private:
    HttpServer::Answer GiveAccount();
    HttpServer::Answer LogIn(const HttpServer::Request& request) const;
    HttpServer::Answer Take(const HttpServer::Request& request);
    bool Knows(const std::string& token) const;

    Text m_EndpointBefore, m_SaltBefore;
    mutable std::mutex m_Lock;
    std::vector<Change> m_Changes;
    int m_LastId = kFirstId - 1;
    HttpServer m_Server; // its threads end before the rest
};
