/*
 * Builds a dialog from a one-line template and uses it as a player would. Open turns the text into
 * an original, instantiates it and runs a frame. The clicks then reach the component's methods,
 * which leave their trace in a string.
 */
#include <gtest/gtest.h>

#include "engine/resources/Templates.h"
#include "engine/ui/Finger.h"
#include "engine/ui/UI.h"

namespace {

class SampleDialog : public Component {
    COMPONENT(SampleDialog)
public:
    Ref<Label> m_LbMsg, m_LbTitle;
    Ref<Button> m_BtnLeft, m_BtnRight;
    Ref<Label> m_LbLeft, m_LbRight;
    std::string pressed;

    void ClickLeft() { pressed += "left "; }
    void ClickRight() { pressed += "right "; }
    void ClickLanguage(const Text& language) { pressed += language + " "; }
    void Hide() { SetActive(false); }
};
REFLECT_COMPONENT(SampleDialog, Component, FIELDS(m_LbMsg, m_LbTitle, m_BtnLeft, m_BtnRight, m_LbLeft, m_LbRight),
                  METHODS(ClickLeft, ClickRight, ClickLanguage, Hide))
const Templates::RegisterFrame s_Frame(reflect::recordOf<SampleDialog>, Templates::Frame::Dialog, 100);

class Screens : public testing::Test {
protected:
    template <class T>
    T* Open(std::string_view text) {
        const Object* original = Templates::Build(text, "test", problems);
        EXPECT_TRUE(problems.empty()) << testing::PrintToString(problems);
        T* made = Object::Instantiate(*original)->GetComponent<T>();
        // A frame passes before the dialog is handed out, so the tests meet it as a player would,
        // not half set up.
        world.Frame(1.0 / 60);
        return made;
    }
    World world;
    Problems problems;
};

TEST_F(Screens, OneLineMakesADialogThatWorks) {
    const auto* dialog = Open<SampleDialog>("SampleDialog");
    Finger::Click("m_BtnRight");
    Finger::Click("LEFT"); // the caption on the other one
    // Each click appends its word, so the string proves the order and that neither click counted
    // twice.
    EXPECT_EQ(dialog->pressed, "right left ");
    EXPECT_EQ(Finger::TextOf("m_LbLeft"), "LEFT");
    Finger::Click("Close");
    EXPECT_FALSE(Finger::IsShown("m_BtnLeft"));
}

}
