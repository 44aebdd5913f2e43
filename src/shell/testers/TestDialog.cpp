#include "shell/testers/TestDialog.h"

using Scenes::TestDialog;

REFLECT_COMPONENT(TestDialog, Component, FIELDS(ButtonAccept, ButtonCancel, ButtonClose),
                  METHODS(TestButton, CancelTestButton, ClickUnheard))

Completion<Ref<Button>> Scenes::Utils::SelectButton(const Cancellation& token, Button& accept, Button& cancel,
                                                    Button& close) {
    const Completion<Ref<Button>> first;
    for (Button* button : {&accept, &cancel, &close})
        button->SetClick(button, [token, first, button] {
            if (!token.IsDone()) first.Set(button);
        });
    return first;
}

void TestDialog::TestButton() {
    std::exchange(cts, {}).Set(true); // the buttons answer only the latest wait
    StartRoutine(Test(cts));
}

void TestDialog::CancelTestButton() {
    cts.Set(true);
    Log::Info("Cancel");
}

Routine TestDialog::Test(Cancellation token) {
    const Completion<bool> isAccepted;
    StartRoutine(Spawn(token, isAccepted));
    co_await isAccepted.Within();
    Log::Info(isAccepted.Get() ? "True" : "False");
}

Routine TestDialog::Spawn(Cancellation token, Completion<bool> isAccepted) {
    const auto chosen = Scenes::Utils::SelectButton(token, *ButtonAccept, *ButtonCancel, *ButtonClose);
    co_await [&] { return chosen.IsDone() || token.IsDone(); };
    if (!chosen.IsDone()) Log::Info("Cancel Operation");
    Log::Info("Finally");
    isAccepted.Set(chosen.IsDone() && chosen.Get() == ButtonAccept);
}
