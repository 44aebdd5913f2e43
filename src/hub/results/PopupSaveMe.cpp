#include "hub/results/PopupSaveMe.h"

REFLECT_COMPONENT(PopupSaveMe, ReviveOffer, FIELDS(), METHODS())

void PopupSaveMe::Show(Action onSaveMeSuccess, Action onSaveMeFail, Action onSaveMeSkip, int timeCount) {
    Open(std::move(onSaveMeSuccess), std::move(onSaveMeFail), std::move(onSaveMeSkip), timeCount);
}

// It shows the whole seconds that are left, down to 0. A video that began in the last of them is waited for.
Routine PopupSaveMe::ICountDown() {
    while (m_TimeCount > 0 || m_PauseCountDown) {
        if (IsCounting()) m_TimeCount--;
        ShowTimeCount();
        co_await RealSeconds(1);
    }
    RunOut();
}
