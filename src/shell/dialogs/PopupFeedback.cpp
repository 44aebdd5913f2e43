/*
 * Sends what the player has typed, along with some facts about the save and the app. A finished
 * request leads to Thank, which shows a message and closes the dialog through ClickHide, where the
 * caller's callback runs.
 */
#include "shell/dialogs/PopupFeedback.h"

#include "backend/account/Feedback.h"
#include "backend/api/WhenDone.h"
#include "data/facade/Account.h"
#include "data/state/PlayerToken.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupFeedback, PopupBase, FIELDS(txtContent, btnSend), METHODS(OnClickSend, ClickHide))

static FeedbackData AboutThePlayer() {
    const auto save = DBHelper::GetGameData();
    // Without a save the feedback still goes out, with an empty segment and level 0.
    return {.segment = save && save->data ? save->data->user_segment : Text(),
            .level = save ? save->level : 0,
            .version_code = std::to_string(Constants::CONFIG_VERSION),
            .platform = MyUtils::GetCurrentRuntimePlatform(),
            .app_version = std::to_string(Constants::CLIENT_VERSION)};
}

void PopupFeedback::Show(std::function<void()> onClose) {
    Show();
    _onSubmit = std::move(onClose);
}

void PopupFeedback::OnStart() { txtContent->Focus(); }

void PopupFeedback::OnClickSend() {
    // Without a player token nothing is sent; the error is shown and the dialog keeps its text.
    if (APIHelper::GetPlayerToken().empty()) return ErrorMgr::ShowError(nullptr); // nobody would read it
    APIHelper::SendFeedback(txtContent->GetText(), AboutThePlayer(),
                            WhenDone(this, [this](const auto&) { Thank(); }).Behind("Loading..."));
}

void PopupFeedback::Thank() {
    PopupMessage::Show(LanguageUtils::GetLocalizeString("feedback_thank", "Thank you for your feedback!"), "");
    ClickHide();
}

void PopupFeedback::ClickHide() {
    // The callback is taken out before the dialog is removed, so it runs at most once and doesn't
    // depend on the dialog any more.
    const auto onClose = std::exchange(_onSubmit, nullptr);
    RemovePopup();
    if (onClose) onClose();
}
