/*
 * Checks the callback that WhenDone builds around a screen: what it runs on success, on refusal,
 * without an answer and after the screen is destroyed. The tests call it by hand in the backend's
 * place, and the handlers append to heard, which so records what ran and in what order.
 */
#include "backend/api/WhenDone.h"

#include "economy/Economy.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/PopupError.h"

namespace {

class Waiting : public Economy {
protected:
    using Answer = ResponseCallback<BaseResponse>;

    // Returns what WhenDone builds rather than an Answer, so that a test can still chain
    // OnRefused, Quietly or Behind onto it.
    auto Wait() {
        return WhenDone(screen, [this](const BaseResponse&) { heard += "done "; }).First([this] { heard += "first "; });
    }
    Answer WaitAndExplain() {
        // The pointer is null when no answer came at all.
        return Wait().OnRefused([this](const BaseResponse* refusal) { heard += refusal ? "refused" : "silence"; });
    }

    UIRect* screen = Object::Create("screen")->AddComponent<UIRect>();
    std::string heard;
    const BaseResponse yes{.success = 1}, no{.error_code = 4711};
};

TEST_F(Waiting, ARefusalExplainsItselfUnlessTheScreenDoes) {
    WaitAndExplain()(true, 0, &yes);
    WaitAndExplain()(false, 4711, &no);
    EXPECT_EQ(std::exchange(heard, ""), "first done first refused");
    WaitAndExplain()(false, ErrorCode::kNoAnswer, nullptr);
    EXPECT_EQ(std::exchange(heard, ""), "first silence");
    EXPECT_FALSE(PopupError::Existing());

    // No OnRefused this time, so the refusal must end in a popup, and "done " must stay out.
    Wait()(false, 4711, &no);
    EXPECT_EQ(heard, "first ");
    ASSERT_TRUE(PopupError::Existing());
    EXPECT_EQ(PopupError::Existing()->m_LbMsg->GetText(), "Error 4711");
}

TEST_F(Waiting, OnlyTroubleWithTheDiskBreaksTheSilence) {
    const Answer quiet = Wait().Quietly();
    quiet(false, 4711, &no);
    quiet(false, ErrorCode::kNoAnswer, nullptr);
    EXPECT_FALSE(PopupError::Existing());
    const BaseResponse full{.error_code = ErrorCode::kLocalFailure};
    quiet(false, full.error_code, &full);
    EXPECT_TRUE(PopupError::Existing());
}

TEST_F(Waiting, AnAnswerAfterThePlayerLeftOnlyLiftsTheVeil) {
    const Answer late = Wait().Behind("Loading"), refused = WaitAndExplain();
    Object::Destroy(screen->GetObject());
    World::Get().Run(1);
    // The veil outlives the destroyed screen, so the late answer still has to lift it, though no
    // handler may run, not even the one given to First.
    EXPECT_TRUE(Finger::IsShown("bgTransparent"));
    late(true, 0, &yes);
    refused(false, 4711, &no);
    World::Get().Run(1);
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(Finger::IsShown("bgTransparent"));
}

}
