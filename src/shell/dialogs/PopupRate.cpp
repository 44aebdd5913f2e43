/*
 * Asks for a rating and leads on by the number of stars. All five go to the review service, with
 * the store page to fall back on; fewer open an email to support. CheckShowRate decides beforehand
 * whether to ask at all. The answers of the review service come later, so the dialog may be gone
 * by then.
 */
#include "shell/dialogs/PopupRate.h"

#include <sstream>

#include "engine/app/WebPage.h"
#include "engine/http/Http.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/Settings.h"
#include "services/remote/BuildConfigs.h"
#include "services/remote/LinkKeys.h"
#include "services/social/ReviewService.h"

REFLECT_COMPONENT(PopupRate, PopupBase, FIELDS(star), METHODS(ClickRate, HideRate))

static constexpr int kAllStars = 5;
// In seconds.
static constexpr float kRemoveAfterReview = 0.25f;

// The popup must be enabled remotely, ClickRate must not have been used yet, and the trigger must
// be among the configured places.
bool PopupRate::CheckShowRate(const Text& trigger) {
    if (!GetRemoteConfigBoolean(MyFirebase::RATING_POPUP)) return false;
    if (GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CLICK_RATE) > 0) return false;
    std::istringstream places(GetRemoteConfigString(MyFirebase::RATING_LOCATION));
    // Splits at commas and drops spaces around each place, so "win, shop" matches the trigger
    // "shop". The match is exact and minds the case.
    for (std::string place; std::getline(places >> std::ws, place, ',');)
        if (place.substr(0, place.find_last_not_of(" \t\r\n") + 1) == trigger) return true;
    return false;
}

void PopupRate::ShowRate(std::function<void()> onClose) {
    OnCloseAction = std::move(onClose);
    // Starts with all stars lit, so a press on the button without touching them counts as five.
    star->ChangeStar(std::vector<bool>(kAllStars, true));
    Show();
}

void PopupRate::RemovePopup() {
    // Emptied first, so the callback runs once even if removal is asked for again.
    const auto onClose = std::exchange(OnCloseAction, nullptr);
    PopupBase::RemovePopup();
    if (onClose) onClose();
}

void PopupRate::ClickRate() {
    // Noted at the press, whatever comes of the review or the email, so CheckShowRate refuses from
    // now on.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLICK_RATE, 1);
    if (star->GetNumActive() >= kAllStars) return RequestReview();
    SendEmail();
    RemovePopup();
}

// ---- five stars

void PopupRate::RequestReview() {
    if (!ReviewService::Current) return OpenStore();
    // The Ref tells whether the dialog still exists when the answer arrives; a bare `this` could
    // not. An empty ticket means that the store has to do.
    ReviewService::Current->RequestTicket([self = Ref(this)](const Text& ticket) {
        if (self) ticket.empty() ? self->OpenStore() : self->LaunchReview(ticket);
    });
}

void PopupRate::LaunchReview(const Text& ticket) {
    ReviewService::Current->Launch(ticket, [self = Ref(this)](bool ok) {
        if (!self) return;
        if (!ok) return self->OpenStore();
        self->StartRoutine(self->RemoveSoon());
    });
}

Routine PopupRate::RemoveSoon() {
    co_await RealSeconds(kRemoveAfterReview);
    RemovePopup();
}

void PopupRate::OpenStore() {
    if (!WebPage::Open(GetStoreURL())) RemovePopup(); // else the button would seem dead
}

Text PopupRate::GetStoreURL() {
    const Text url = GetRemoteConfigString(MyFirebase::KEY_STORE_URL);
    // The remote address wins over the one in the settings.
    return url.empty() ? Settings::Get("store_url") : url;
}

// ---- fewer

void PopupRate::SendEmail() {
    const Text address = GetRemoteConfigString(MyFirebase::MAIL_FEEDBACK, Settings::Get("support_mail"));
    // With no address no mail is opened, and ClickRate closes the dialog all the same.
    if (address.empty()) return;
    WebPage::Open("mailto:" + address +
                  "?subject=" + MyEscapeURL(std::string("Feedback game ") + BuildInfo::PRODUCT_NAME));
}

Text PopupRate::MyEscapeURL(const Text& text) {
    std::string escaped;
    // In a mailto link a + is a plain plus sign, not a space, so "Feedback game" needs %20 between
    // its words.
    for (const char c : Http::Escape(text)) escaped += c == '+' ? "%20" : std::string(1, c);
    return escaped;
}
