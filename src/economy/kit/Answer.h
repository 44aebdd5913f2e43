/*
 * Gives actions two ways to answer: a Refusal, which converts itself to whatever response type the
 * action returns, and Done, which wraps the data and sets success to 1.
 */
#pragma once
#include "backend/api/BaseResponse.h"
#include "backend/api/ErrorCode.h"
#include "engine/values/Number.h"

// What an action returns:
//
//     if (!hero) return Refusal{ErrorCode::HERO_NOT_FOUND};
//     ...
//     return all.Commit(Done<UnlockHeroResponse>({.player_hero = hero}));
struct Refusal {
    int error_code = 0;
    int gold_need = 0;
    int ruby_need = 0;
    int shard_need = 0;
    int ruby_price = 0;

    template <class Response>
    operator Response() const {
        Response response;
        response.error_code = error_code;
        response.gold_need = gold_need;
        response.ruby_need = ruby_need;
        response.ruby_price = ruby_price;
        // Response types without shard_need still compile, as the requires test drops this
        // assignment for them.
        if constexpr (requires { response.shard_need; }) response.shard_need = shard_need;
        return response;
    }
};

template <class Response>
Response Done(decltype(Response::data) data) {
    Response response;
    response.success = 1;
    response.data = std::move(data);
    return response;
}
