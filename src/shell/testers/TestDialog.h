#pragma once
#include "engine/core/Async.h"
#include "engine/ui/UI.h"

namespace Scenes {

using Cancellation = Completion<bool>; // set to cancel

namespace Utils {
// The first that is clicked; whoever waits for it also minds the token.
Completion<Ref<Button>> SelectButton(const Cancellation& token, Button& accept, Button& cancel, Button& close);
}

// Tries out waiting for one of three buttons, and cancelling the wait. The log tells what happened.
class TestDialog : public Component {
    COMPONENT(TestDialog)
public:
    void TestButton();
    void CancelTestButton();

private:
    void ClickUnheard() { Log::Info("Nobody waits"); }
    Routine Test(Cancellation token);
    Routine Spawn(Cancellation token, Completion<bool> isAccepted);

    Ref<Button> ButtonAccept, ButtonCancel, ButtonClose;
    Cancellation cts;
};

}
