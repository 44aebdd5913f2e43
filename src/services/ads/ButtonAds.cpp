/*
 * Locks or opens a video button by what AdUtils::CheckWatchReward answers, and checks again when
 * the lock time is over.
 */
#include "services/ads/ButtonAds.h"

#include "framework/text/DurationTexts.h"
#include "services/ads/AdUtils.h"

REFLECT_COMPONENT(ButtonAds, Component, FIELDS(m_AdBtn, m_TxtShow, m_TxtTime, CHECK_TIME_BETWEEN_AD, AUTO_UPDATE_AWAKE),
                  METHODS(UpdateUI))

void ButtonAds::OnEnable() {
    if (AUTO_UPDATE_AWAKE) UpdateUI();
}

void ButtonAds::UpdateUI() {
    // Drops the call left from an earlier lock, so that no two timers run for one button.
    CancelCalls(&ButtonAds::UpdateUI);
    m_AdBtn->SetInteractable(true);
    if (CHECK_TIME_BETWEEN_AD) CheckAdsTime();
}

void ButtonAds::CheckAdsTime() {
    AdUtils::CheckWatchReward([this](bool isReady, int waitSeconds) { ShowActiveBtn(isReady, waitSeconds); });
}

void ButtonAds::ShowActiveBtn(bool isActive, int lockTime) {
    m_TxtShow->SetActive(isActive);
    m_TxtTime->SetActive(!isActive);
    if (isActive) return m_AdBtn->SetInteractable(true);
    // Whole minutes, rounded down: 150 seconds show as 2 minutes, 59 as "<1m".
    const int minutes = lockTime / 60;
    m_TxtTime->SetText(minutes <= 0 ? Text("<1m") : MyUtils::FormatTimeMinutes(minutes));
    CallLater(&ButtonAds::UpdateUI, lockTime);
}
