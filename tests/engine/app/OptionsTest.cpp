/*
 * Checks that a command line is parsed into options, and that a wrong one throws an error naming
 * the culprit.
 */
#include "engine/app/Options.h"

#include <gmock/gmock.h>

namespace {

TEST(CommandLine, SaysHowToPlay) {
    const Options options = Options::Parse({"--headless", "--data", "there", "--seconds", "2.5", "--speed", "4"});
    EXPECT_TRUE(options.isHeadless);
    EXPECT_EQ(options.dataFolder, "there");
    EXPECT_EQ(options.seconds, 2.5);
    EXPECT_EQ(options.speed, 4);
    EXPECT_EQ(options.scene, "");
}

TEST(CommandLine, NamesWhatIsWrong) {
    const struct {
        std::vector<std::string> words;
        const char* named;
    } cases[] = {
        {{"--headles"}, "--headles"},  {{"--data"}, "DIR"},         {{"--scene", ""}, "NAME"},
        {{"--speed", "0"}, "--speed"}, {{"--seconds", "2s"}, "2s"}, {{"--seconds", "nan"}, "nan"},
        {{"level"}, "level"},
    };
    for (const auto& c : cases) {
        EXPECT_THAT([&] { Options::Parse(c.words); },
                    testing::ThrowsMessage<std::invalid_argument>(testing::HasSubstr(c.named)))
            << c.words[0];
    }
}

}
