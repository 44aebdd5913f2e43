#pragma once
#include "hero_screens/HeroRoom.h"
#include "support/Inspector.h"

// A player with the longest texts there are (a whole set, the best items, every cost at once) goes from screen to
// screen, and an Inspector looks at each. Screens and dialogs go by the names of their classes.
class ScreenWalk : public HeroRoom, public testing::WithParamInterface<std::string> {
public:
    using Screens = std::vector<std::string>;
    static std::vector<std::string> Devices();             // "1136_en": the window's width and the language
    static std::set<std::string, std::less<>>& Promised(); // what all walks together say that they show
    static Screens Promise(Screens screens);

protected:
    ScreenWalk(std::string topic, Screens promised);
    void TearDown() override;

    static void Wait(double seconds);
    static void PressWords(const char* english);
    void Look(const std::string& screen, double after = 2);
    void Open(std::string_view button, const std::string& screen);
    void Visit(const char* scene, const std::string& screen, double after = 2);
    void Glance(const std::string& dialog, double after = 2); // and remove it: for one that nothing follows

    static constexpr auto kNothing = [](auto&&...) {};
    Text m_SpareWeapon, m_SpareGear;

private:
    const std::string m_Topic;
    const Screens m_Promised;
    Inspector m_Inspector;
    int m_Steps = 0;
};

// A test on every device, which fails unless it has looked at all the screens that it names:
//     WALK(Chests, "SceneChest", "PopupChestOpen") { ... }
#define WALK(Topic, ...)                                                                        \
    const ScreenWalk::Screens kScreensOf##Topic = ScreenWalk::Promise({__VA_ARGS__});           \
    struct Topic##Walk : ScreenWalk {                                                           \
        Topic##Walk() : ScreenWalk(#Topic, kScreensOf##Topic) {}                                \
    };                                                                                          \
    INSTANTIATE_TEST_SUITE_P(ScreenWalk, Topic##Walk, testing::ValuesIn(ScreenWalk::Devices()), \
                             [](const auto& run) { return run.param; });                        \
    TEST_P(Topic##Walk, CanBeReadAndUsed)
