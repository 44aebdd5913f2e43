#pragma once
#include "backend/api/ErrorCode.h"
#include "backend/api/ErrorMgr.h"
#include "engine/core/Component.h"
#include "framework/dialogs/PopupLoading.h"

// How a screen waits for the answer of an operation:
//
//     APIHelper::EvolveHero(uid, WhenDone(this, &SceneEquipment::ShowEvolved));
//     APIHelper::UpgradeRoom(id, WhenDone(this, [this, id](const auto&) { ReloadRoom(id); }).Behind("Loading"));
//
// Each step is a method of the owner or a function. A refusal explains itself. The answer may come after the player has
// left: no step runs once the owner is gone, so steps may hold `this`.
template <class Owner, class Next>
class WhenDone {
public:
    WhenDone(Owner* owner, Next next) : m_Owner(owner), m_Next(std::move(next)) {}

    // Takes all input from now until the answer.
    WhenDone Behind(const Text& loadingMessage) && {
        PopupLoading::Show(loadingMessage);
        m_IsLoadingShown = true;
        return std::move(*this);
    }
    // Whatever the answer says.
    WhenDone First(auto step) && {
        m_First = WhileOwnerLives(step);
        return std::move(*this);
    }
    // In place of the explanation. Takes a `const BaseResponse*`, which is null when no answer came.
    WhenDone OnRefused(auto step) && {
        m_OnRefused = WhileOwnerLives(step);
        return std::move(*this);
    }
    // A refusal isn't worth a dialog here. Trouble with the disk always is.
    WhenDone Quietly() && {
        return std::move(*this).OnRefused([](const BaseResponse* refusal) {
            if (refusal && refusal->error_code == ErrorCode::kLocalFailure) ErrorMgr::ShowError(refusal);
        });
    }
    // Gold was missing. Takes the `BuyGoldResult` of the offer to get it.
    WhenDone OnBuyGold(auto step) && {
        m_OnBuyGold = WhileOwnerLives(step);
        return std::move(*this);
    }

    template <class Response>
    void operator()(bool ok, int /*errorCode*/, const Response* answer) const {
        if (m_IsLoadingShown) PopupLoading::Hide();
        if (m_First) m_First();
        if (ok && answer) return WhileOwnerLives(m_Next)(*answer);
        if (m_OnRefused) return m_OnRefused(answer);
        ErrorMgr::ShowError(answer, nullptr, m_OnBuyGold);
    }

private:
    template <class Step>
    auto WhileOwnerLives(Step step) const {
        return [owner = m_Owner, step](const auto&... arguments) {
            if (!owner) return;
            if constexpr (std::is_member_function_pointer_v<Step>)
                (*owner.*step)(arguments...);
            else
                step(arguments...);
        };
    }

    Ref<Owner> m_Owner;
    Next m_Next;
    std::function<void()> m_First;
    std::function<void(const BaseResponse*)> m_OnRefused;
    std::function<void(BuyGoldResult)> m_OnBuyGold;
    bool m_IsLoadingShown = false;
};
