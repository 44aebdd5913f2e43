#include "engine/json/Json.h"

#include <gtest/gtest.h>

namespace {
enum class Mood { Calm = 1, Wild = 7 };
struct Part {
    int count = 0;
    Text name;
};
struct Everything {
    bool flag = false;
    int whole = 0;
    std::int64_t large = 0;
    float real = 0;
    Text text;
    Mood mood = Mood::Calm;
    DateTime when;
    std::optional<int> maybe;
    std::shared_ptr<Part> part;
    List<Part> parts;
    Map<int, Text> names;
};
struct Extended : Everything {
    int extra = 0;
};
REFLECT(Part, count, name)
REFLECT(Everything, flag, whole, large, real, text, mood, when, maybe, part, parts, names)
REFLECT_DERIVED(Extended, Everything, extra)

TEST(Json, KeepsEveryKindOfValue) {
    Extended full;
    full.flag = true;
    full.whole = -5;
    full.large = 9'007'199'254'740'993;
    full.real = 0.1f;
    full.text = "a \"quoted\"\nline é";
    full.mood = Mood::Wild;
    full.when = *DateTime::Parse("2026-02-28T23:59:59.5Z");
    full.maybe = 0;
    full.part = std::make_shared<Part>(Part{3, ""});
    full.parts = {{1, "x"}, {2, nullptr}};
    full.names = {{12, "twelve"}};
    full.extra = 4;
    const std::string text = json::ToText(full);
    EXPECT_TRUE(reflect::Equal(json::Parse<Extended>(text), full)) << text;
    EXPECT_TRUE(reflect::Equal(json::Parse<Extended>(json::ToText(Extended())), Extended()));
    EXPECT_NE(text.find("\"names\":{\"12\":\"twelve\"}"), std::string::npos);
}

TEST(Json, RefusesWhatItCantRead) {
    for (const char* bad : {"", "{", "{\"whole\":\"many\"}", "{\"whole\":3000000000}", "{\"parts\":5}", "[1]",
                            "{\"whole\":1.5}", "{\"real\":1e999}", "{} {}", "{\"text\":\"\xff\"}"})
        EXPECT_THROW(json::Parse<Everything>(bad), JsonError) << bad;
    EXPECT_THROW(json::Node::Parse(std::string(100000, '[') + std::string(100000, ']')), JsonError);
    std::string endless = "[{}";
    for (int i = 0; i < 200'000; i++) endless += ",{}";
    EXPECT_THROW(json::Node::Parse(endless + "]"), JsonError);
    EXPECT_EQ(json::Parse<Everything>("{\"unknown\":[{}],\"whole\":\"12\"}").whole, 12);
}

TEST(Json, TreesReadMissingMembersAsDefaults) {
    const json::Node node = json::Node::Parse(R"({"a":[1,2.5,"3"],"b":null})");
    EXPECT_EQ(node["a"][2].AsInt(), 3);
    EXPECT_EQ(node["a"][9].AsInt(-1), -1);
    EXPECT_EQ(node["x"]["y"].AsText("none"), "none");
    EXPECT_EQ(node.Write(), R"({"a":[1,2.5,"3"],"b":null})");
}

TEST(Json, ReadsOddNumbersRightly) {
    const std::pair<std::string, double> cases[] = {{"0." + std::string(350, '0') + "1", 0},
                                                    {"0e38", 0},
                                                    {"1" + std::string(30, '0'), 1e30},
                                                    {"18446744073709551615", 18446744073709551615.0}};
    for (const auto& [text, number] : cases) EXPECT_EQ(json::Node::Parse(text).AsDouble(-1), number) << text;
}

TEST(Json, KeepsTheOrderOfKeys) {
    const std::string text = R"({"z":1,"a":{"y":[],"b":{}},"m":""})";
    EXPECT_EQ(json::Node::Parse(text).Write(), text);
    EXPECT_EQ(json::Node::Parse(R"({"z":1,"a":2,"z":3})").Write(), R"({"z":3,"a":2})");
}

TEST(Json, ReadsManyNamesInOneObjectInAMoment) {
    std::string text = "{";
    for (int i = 0; i < 150'000; i++) text += "\"" + std::to_string(i) + "\":0,";
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(json::Node::Parse(text + "\"\":0}").size(), 150'001u);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10)); // a search for each takes a minute
}
}
