/*
 * Checks the small helpers the game's rules and screens lean on: time frames and waits, texts for
 * durations and numbers, digests, colours, files, formulas, element geometry, logging and stored
 * preferences. Many tests are tables of an input and its expected answer, with the edge cases in
 * the rows. Others need a World, because time or layout has to move on before the result can be
 * read. Logging and preferences are global, so their fixtures put them back after each test.
 */
#include <gtest/gtest.h>

#include "data/records/Kinds.h"
#include "data/records/MissionConfig.h"
#include "data/records/PlayerAccount.h"
#include "data/records/PlayerInventory.h"
#include "engine/ui/layout/Canvas.h"
#include "framework/assets/FileUtils.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/rules/StatFormula.h"
#include "framework/rules/TimeFrames.h"
#include "framework/rules/Waits.h"
#include "framework/scenes/RectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/TextUtils.h"
#include "support/LoggedErrors.h"

namespace {

TEST(TimeFrames, OfADay) {
    // A key is the date and the frame's index: 13:20 with 6 hours gives frame 2, from 12 to 18.
    // The end belongs to the frame, so 06:00:00 is still in frame 0 and a tenth of a second later
    // is in frame 1. The day's last frame ends at 23:59:59 and not at midnight. Lengths of 5, -1
    // and 48 hours give the whole day as frame 0.
    const struct {
        int hours;
        const char *time, *key, *start, *end;
    } cases[] = {
        {6, "2024-03-05 13:20:00", "2024_3_5_2", "2024-03-05 12:00:00", "2024-03-05 18:00:00"},
        {6, "2024-03-05 06:00:00", "2024_3_5_0", "2024-03-05 00:00:00", "2024-03-05 06:00:00"},
        {6, "2024-03-05 06:00:00.1", "2024_3_5_1", "2024-03-05 06:00:00", "2024-03-05 12:00:00"},
        {3, "2024-03-05 23:59:59.5", "2024_3_5_7", "2024-03-05 21:00:00", "2024-03-05 23:59:59"},
        {24, "2024-03-05 23:59:59.9", "2024_3_5_0", "2024-03-05 00:00:00", "2024-03-05 23:59:59"},
        {5, "2024-03-05 21:00:00", "2024_3_5_0", "2024-03-05 00:00:00", "2024-03-05 23:59:59"},
        {-1, "2024-03-05 21:00:00", "2024_3_5_0", "2024-03-05 00:00:00", "2024-03-05 23:59:59"},
        {48, "2024-03-05 21:00:00", "2024_3_5_0", "2024-03-05 00:00:00", "2024-03-05 23:59:59"},
    };
    for (const auto& c : cases) {
        const TimeFrame frame = MyUtils::GetTimeFrame(c.hours, *DateTime::Parse(c.time));
        EXPECT_EQ(frame.key, c.key) << c.time;
        EXPECT_EQ(frame.start.ToColumn(), c.start) << c.time;
        EXPECT_EQ(frame.end.ToColumn(), c.end) << c.time;
    }
}

TEST(TimeFrames, OfAYearAndSince2000) {
    const TimeFrame march = MyUtils::GetTimeFrameOfYear(2, *DateTime::Parse("2024-03-05 13:20:00"));
    // 5 March 2024 is the 65th day of the year, with 64 days before it; 64 / 2 gives frame 32. It
    // ends 33 * 2 = 66 days after New Year, on 7 March.
    EXPECT_EQ(march.key, "2024_32");
    EXPECT_EQ(march.end.ToColumn(), "2024-03-07 00:00:00");
    const TimeFrame last = MyUtils::GetTimeFrameOfYear(7, *DateTime::Parse("2024-12-31 10:00:00"));
    EXPECT_EQ(last.key, "2024_52");
    // Frame 52 ends 371 days after New Year. The year has 366, so the end lies in the next year
    // and isn't cut off.
    EXPECT_EQ(last.end.ToColumn(), "2025-01-06 00:00:00");
    // A length of 0 days gives frame 0 instead of a division by zero.
    EXPECT_EQ(MyUtils::GetTimeFrameOfYear(0, last.end).key, "2025_0");

    const TimeFrame hours = MyUtils::GetTimeFrameHoursSince2000(6, *DateTime::Parse("2024-03-05 13:20:00"));
    // 8830 days and 13 full hours since 2000 make 211,933 hours; divided by 6 that is frame 35322,
    // which starts at hour 211,932.
    EXPECT_EQ(hours.key, "h_35322");
    EXPECT_EQ(hours.start.ToColumn(), "2024-03-05 12:00:00");
    // Here the boundary opens the new frame, unlike in GetTimeFrame, where 06:00:00 still belongs
    // to the old one.
    EXPECT_EQ(MyUtils::GetTimeFrameHoursSince2000(6, *DateTime::Parse("2000-01-01 06:00:00")).key, "h_1");
}

TEST(Waits, EndWhenTheClockWasSetBackByMoreThanThey) {
    World world;
    // A negative start lies in the future, as after the clock was set back. By 20 minutes, less
    // than the wait of 30, it counts as 0 waited; by a year it counts as the full 30, so nobody
    // waits for a year. Time beyond the wait isn't cut: 500 stays 500.
    const struct { double startedMinutesAgo, waited; } cases[] = {{20, 20}, {500, 500}, {-20, 0}, {-60 * 24 * 365, 30}};
    for (const auto& c : cases)
        EXPECT_NEAR(MyUtils::MinutesWaited(Time::UtcNow().AddMinutes(-c.startedMinutesAgo), /*wait*/ 30), c.waited,
                    0.1);
}

TEST(DurationTexts, AreShort) {
    using namespace MyUtils;
    // ConvertSecondsToTime doesn't turn minutes into hours: 3725 seconds are 62:05. It rounds
    // before it splits, so 119.7 becomes 120 and then 02:00, not 01:60. FormatTimeSecondsSimple
    // drops the seconds once there are hours.
    const std::pair<Text, const char*> cases[] = {
        {FormatTimeHours(5), "5h"},
        {FormatTimeHours(50), "2D 2h"},
        {FormatTimeMinutes(45), "45m"},
        {FormatTimeMinutes(60), "1h0m"},
        {FormatTimeDayOrHour(125), "2h5m"},
        {FormatTimeDayOrHour(1440), "1D 0h"},
        {FormatTimeSeconds(5), "0m5s"},
        {FormatTimeSeconds(3725), "1h2m5s"},
        {FormatTimeSecondsSimple(65), "1m5s"},
        {FormatTimeSecondsSimple(3725), "1h2m"},
        {ConvertSecondsToTime(3725), "62:05"},
        {ConvertSecondsToTime(59.4f), "00:59"},
        {ConvertSecondsToTime(119.7f), "02:00"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(TextUtils, WriteNumbersAndTextsForPeople) {
    // Shortening starts at 100,000. Thousands keep one decimal and millions two, without trailing
    // zeros, and the sign doesn't matter for the choice.
    const std::pair<float, const char*> cases[] = {{99999, "99999"},  {100000, "100K"},   {123456, "123.5K"},
                                                   {1500000, "1.5M"}, {1234567, "1.23M"}, {1e9f, "1B"},
                                                   {-250000, "-250K"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(AbbrevationUtils::AbbreviateNumber(number), text);
    // Halves go to the even neighbour, so 2.5 becomes 2 and not 3.
    EXPECT_EQ(DoubleValueRound::roundValue(2.5, 0), 2);
    // The first letter takes two bytes in UTF-8, so changing the first byte alone wouldn't do.
    EXPECT_EQ(StringCase::FirstCharToUpper("élan vital"), "Élan vital");
    EXPECT_EQ(StringCase::FirstCharToUpper(nullptr), "");
    EXPECT_EQ(FloatValueRound::roundValue(3.5f, 0), 4);
    EXPECT_EQ(FloatValueRound::percentValue(0.07f), "7%");
}

TEST(TextUtils, DigestsAreMd5) {
    // MD5 pads a text with one byte and an 8-byte length to blocks of 64. 55 bytes just fit into
    // one block (55 + 1 + 8 = 64), while 56 need a second one.
    const std::pair<std::string, const char*> cases[] = {
        {"", "d41d8cd98f00b204e9800998ecf8427e"},
        {"message digest", "f96b697d7cb7938d525a2f31aaf161d0"},
        {"12345678901234567890123456789012345678901234567890123456789012345678901234567890",
         "57edf4a22be3c955ac49da2e2107b67a"},
        {std::string(55, 'a'), "ef1772b6dff9a122358552954ad0df65"},
        {std::string(56, 'a'), "3b0c8ac703f828b04c6c197006d17218"},
    };
    for (const auto& [text, digest] : cases) EXPECT_EQ(MyUtils::Md5Sum(text), digest) << text;
}

TEST(TextUtils, ReadColors) {
    EXPECT_EQ(MyUtils::ParseColor("FF0000"), Color::Hex(0xFF0000));
    // With eight digits the last two are the alpha value: 00FF00 is the colour and 00 its alpha.
    EXPECT_EQ(MyUtils::ParseColor("#00FF0000"), Color::Hex(0x00FF00, 0));
    // What can't be read gives Hex(0). "-FF000" has the right length, but its sign must not pass
    // as part of a number.
    for (const char* bad : {"", "red", "#FF00", "FF000G", "-FF000"})
        EXPECT_EQ(MyUtils::ParseColor(bad), Color::Hex(0)) << bad;
}

TEST(GameDataUtils, CountTokens) {
    DBGameData data;
    MyUtils::AddTokens(data, {{"moon", 5}});
    // The last argument multiplies the amounts: 5 - 3 * 2 would be -1 and is held at 0. "sun" was
    // never there and ends at 0 as well, not at -2.
    MyUtils::ReduceTokens(data, {{"moon", 3}, {"sun", 1}}, 2);
    EXPECT_EQ(data.tokens["moon"], 0);
    EXPECT_EQ(data.tokens["sun"], 0);
}

TEST(GameDataUtils, FurtherMissionsCompare) {
    // Has to come before the comparisons, as some of the malformed texts below log this error.
    ExpectError("no mission progress");
    const struct {
        const char *now, *stored;
        bool isFurther;
    } cases[] = {{"2_1_normal", "1_9_normal", true},
                 {"1_10_normal", "1_9_hard", true},
                 {"1_3_hard", "1_3_normal", false},
                 {"1_3_hard", "", true},
                 {"1_3", "2", false},
                 {"x_3", "1_1", false}};
    for (const auto& c : cases) EXPECT_EQ(MyUtils::CompareMission(c.now, c.stored), c.isFurther) << c.now;
}

TEST(GameDataUtils, AnEmptySlotHasNoGear) {
    DBHeroEquipment worn;
    worn.boots_uid = "b";
    EXPECT_EQ(MyUtils::GetCurrentGearId(&worn, GearType::Boots), "b");
    EXPECT_EQ(MyUtils::GetCurrentGearId(&worn, static_cast<GearType>(9)), "");
    EXPECT_EQ(MyUtils::GetCurrentGearId(nullptr, GearType::Boots), "");
}

TEST(GameDataUtils, RandomNamesDiffer) { EXPECT_NE(MyUtils::RandomName(), MyUtils::RandomName()); }

TEST(FileUtils, KeepTexts) {
    // A missing file gives null, whereas an empty one gives an empty text, as the last check here
    // shows. No file from an earlier run may be left over.
    EXPECT_EQ(MyUtils::ReadStringFromFile("Levels/Story", "1"), nullptr);
    EXPECT_TRUE(MyUtils::SaveStringToFile("old and longer", "Levels/Story", "1"));
    // The new text is shorter than the old one, so any remains of the old would show up in the
    // next read.
    EXPECT_TRUE(MyUtils::SaveStringToFile("é", "Levels/Story", "1"));
    EXPECT_EQ(MyUtils::ReadStringFromFile("Levels/Story", "1"), "é");
    EXPECT_FALSE(MyUtils::SaveStringToFile("x", "Levels/Story/1", "2")) << "a file is in the way";

    EXPECT_FALSE(MyUtils::IsFileExist("cache"));
    MyUtils::SaveStringToFile("", "cache");
    EXPECT_TRUE(MyUtils::IsFileExist("cache"));
    EXPECT_EQ(MyUtils::ReadStringFromFile("cache"), "");
}

TEST(FileUtils, KeepPicturesByTheirAddress) {
    // The address has slashes and a question mark, which can't simply be used as a file name.
    const Text url = "https://example.com/a/b.png?size=2";
    EXPECT_EQ(MyUtils::LoadImageCache(url), nullptr);
    MyUtils::CacheImage({.width = 2, .height = 1, .argb = {0xFFFF0000, 0x8000FF00}}, url);
    EXPECT_EQ(MyUtils::LoadImageCache(url)->Size(), (Vec2{2, 1}));
}

TEST(Formulas, WithoutConfigurationFollowTheirDefaults) {
    World world;
    EXPECT_EQ(MyUtils::fnGoldRequire()({1}), 150);
    EXPECT_EQ(MyUtils::fnExpRequire()({11}), 600);
    EXPECT_EQ(MyUtils::fnRubyRequire()({3, 20}), 60);
    EXPECT_FLOAT_EQ(GameUtils::CalcStat(100, 2, 2), 113.36f);
    EXPECT_THROW(MyUtils::ParseFunc("", "level"), FormulaError) << "a price of 0 would give things away";
}

TEST(ObjectUtils, RemoveWhatIsShown) {
    World world;
    Object* list = Object::Create("list");
    Object::Create("cell", list);
    Object::Create("template", list)->SetActive(false);
    MyUtils::RemoveAllChildrenObject(*list);
    // Only active children are removed. The inactive template, from which further cells can be
    // made, stays.
    EXPECT_EQ(list->ChildCount(), 1);
    EXPECT_EQ(MyUtils::getChildGameObject(*list, "template"), list->Child(0));
    EXPECT_EQ(MyUtils::getChildGameObject(*list, "cell"), nullptr);
    // The search starts at the object itself, so it can be its own answer; it also finds inactive
    // children, as with the template above.
    EXPECT_EQ(MyUtils::getChildGameObject(*list, "list"), list);
}

TEST(ObjectUtils, AppearAndGoByScale) {
    World world;
    Object* badge = Object::Create("badge");
    badge->SetActive(false);
    // The badge is inactive at first. With a delay of 0.5 it is still at scale 0 after 0.4
    // seconds, and it has its full scale of 2 after one second.
    MyUtils::AnimShowByScale(badge, 0.5f, 2);
    world.Run(0.4);
    EXPECT_EQ(badge->LocalScale().x, 0);
    world.Run(0.6);
    EXPECT_EQ(badge->LocalScale().x, 2);
    MyUtils::AnimHideByScale(badge, 0);
    world.Run(0.5);
    EXPECT_EQ(badge->LocalScale().x, 0);
    // Hiding shrinks the badge to nothing but leaves it active.
    EXPECT_TRUE(badge->IsActive());
}

TEST(RectUtils, FitOneElementOverAnother) {
    World world;
    Object* canvas = Object::Create("canvas");
    canvas->AddComponent<Canvas>();
    const auto element = [](const char* name, Object* parent) {
        return Object::Create(name, parent)->AddComponent<UIRect>();
    };
    UIRect* panel = element("panel", canvas);
    panel->SetAnchored({100, -50});
    panel->GetObject()->SetLocalScale(2);
    UIRect* button = element("button", panel->GetObject());
    // The button spans the panel's full width and the lower half of its height.
    button->SetAnchors({0, 0}, {1, 0.5f});
    button->SetAnchored({10, 0});
    UIRect* catcher = element("catcher", canvas);
    // The two elements have different parents and scales, and the catcher even starts at scale 0,
    // so copying the button's fields wouldn't make it cover the same place.
    catcher->GetObject()->SetLocalScale(0);
    world.Frame(0.01);

    MyUtils::FitTo(*catcher, *button);
    // The rectangles are compared after a frame has laid them out anew.
    world.Frame(0.01);
    EXPECT_EQ(catcher->CanvasRect(), button->CanvasRect());

    MyUtils::CloneRectTransform(*catcher, *button);
    EXPECT_EQ(catcher->m_AnchorMax, button->m_AnchorMax);
    MyUtils::Stretch(*catcher);
    world.Frame(0.01);
    EXPECT_EQ(catcher->CanvasRect(), UIRect::Of(*canvas).CanvasRect());
    EXPECT_EQ(MyUtils::RectTransformToScreenSpace(*catcher).y, 0);
    MyUtils::RemoveAllObjectsUI();
    EXPECT_EQ(Object::Find("canvas"), nullptr);
}

class SimpleLogLines : public testing::Test {
protected:
    SimpleLogLines() {
        // The lines are static, which lets the sink reach them without a capture; they would
        // otherwise carry over from the test before.
        s_Lines.clear();
        Log::SetSink([](Log::Level, std::string_view line) { s_Lines += std::string(line) + "\n"; });
    }
    ~SimpleLogLines() override {
        Log::SetSink(nullptr);
        Constants::SHOW_LOG = false;
    }
    static inline std::string s_Lines;
};

TEST_F(SimpleLogLines, AreWrittenOnlyWhenSwitchedOn) {
    SimpleLog::Log("silent");
    SimpleLog::LogEvent("silent", Map<Text, int>{{"k", 1}});
    EXPECT_EQ(s_Lines, "");
    Constants::SHOW_LOG = true;
    SimpleLog::Log("a", Text(), 3);
    SimpleLog::Log(0.5f);
    SimpleLog::LogEvent("x", Map<Text, int>{{"k", 1}, {"l", 2}});
    SimpleLog::LogEvent("y", Map<Text, Text>());
    // Several values are each followed by a blank, and a null text is written as "null"; a single
    // value gets no blank. An event without parameters still gets its arrow.
    EXPECT_EQ(s_Lines, "a null 3 \n0.5\nTRACKING: Log event:x ----> k:1|l:2|\nTRACKING: Log event:y ----> \n");
}

class PlayerPrefs : public testing::Test {
protected:
    // This runs while the world still exists, and leaves no stored values for the next test.
    ~PlayerPrefs() override { Preferences::DeleteAll(); }
    World world;
};

TEST_F(PlayerPrefs, RememberDates) {
    using namespace GamePlayerPrefs;
    Time::SetWallClock(*DateTime::Parse("2026-03-01T10:00:00Z"));
    EXPECT_EQ(CheckLastTime(LAST_TIME_STAMINA_ADS), -1);
    SetString(LAST_TIME_STAMINA_ADS, "0");
    // A stored "0" counts like a missing date: both give -1.
    EXPECT_EQ(CheckLastTime(LAST_TIME_STAMINA_ADS), -1);
    SetLastTimeNow(LAST_TIME_STAMINA_ADS);
    world.Run(90.5);
    // The 90.5 seconds are cut to whole ones.
    EXPECT_EQ(CheckLastTime(LAST_TIME_STAMINA_ADS), 90);
    for (const auto kind : {DateTime::Kind::Unspecified, DateTime::Kind::Utc, DateTime::Kind::Local}) {
        const DateTime date{DateTime::kUnixEpoch + 5, kind};
        SetDate("date", date);
        EXPECT_EQ(GetDate("date")->ToIso(), date.ToIso());
        const auto number = ParseNumber<std::int64_t>(GetString("date"));
        ASSERT_TRUE(number);
        // The same 64 bits are written without a sign, so a date stored as a negative number turns
        // into a very large one and must still be read back with its kind.
        SetString("date", std::to_string(static_cast<std::uint64_t>(*number))); // as older builds wrote it
        EXPECT_EQ(GetDate("date")->ToIso(), date.ToIso());
    }
    EXPECT_FALSE(GetDate("never"));
    // These are 2^64 - 1 and 2^62 - 1: both fit into 64 bits, but neither gives a date.
    for (const char* absurd : {"18446744073709551615", "4611686018427387903"}) {
        SetString("date", absurd);
        EXPECT_FALSE(GetDate("date")) << absurd;
    }
}

TEST_F(PlayerPrefs, RememberListsAndNumbers) {
    using namespace GamePlayerPrefs;
    SetInt(PREF_OPEN_GAME_COUNT, INT_MAX);
    IncreaseOpenGameCount();
    // The counter stops at the largest int instead of overflowing.
    EXPECT_EQ(GetOpenGameCount(), INT_MAX);
    SetMailRead(12);
    SetMailRead(12);
    SetMailRead(31);
    // Unlike the list of mail rewards, this one starts with a comma. Marking the same mail twice
    // leaves one entry.
    EXPECT_EQ(GetString(MAIL_READ), ",12,31");
    EXPECT_TRUE(IsMailRead(31));
    EXPECT_FALSE(IsMailRead(1));
    EXPECT_TRUE(GetListChallenges().empty());
    SaveListChallenges({3, 5});
    EXPECT_EQ(GetListChallenges()[1], 5);

    EXPECT_EQ(GetDouble("real", 5), 5);
    SetDouble("real", 1735205753.25);
    // The value has more digits than a float could hold.
    EXPECT_EQ(GetDouble("real"), 1735205753.25);
    SetString("real", "none");
    // The default of 5 is for a missing value; one that can't be read gives 0.
    EXPECT_EQ(GetDouble("real", 5), 0);

    EXPECT_TRUE(IsShouldReloadPlayerData());
    SetReloadPlayerData(0);
    EXPECT_FALSE(IsShouldReloadPlayerData());
}

TEST_F(PlayerPrefs, RememberTheFurthestMission) {
    DBMissionConfig mission;
    mission.act_ref_id = 1;
    // The lower number comes second and must not replace the higher one.
    for (const int number : {5, 3}) {
        mission.number = number;
        GamePlayerPrefs::SaveMaxMission(mission, MissionDifficulty::Hard);
    }
    EXPECT_EQ(GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_CAMPAIGN_LEVEL_MAX), "1_5_hard");
}

}
