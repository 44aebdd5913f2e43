/*
 * Plays the campaign act after act and prints one row of figures for each, then checks what the
 * whole career has come to. For a mission, Win first wins whatever still locks it, then makes the
 * stops of the tour and the errands, and fights until it is won or the defeats run out. m_Chapter
 * gathers an act's figures on the way, and m_Seen remembers across all acts which stops are done
 * with. The test runs only when CAREER is set.
 */
#include <fstream>

#include "career/BetweenMissions.h"
#include "career/Tour.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/rules/ActSize.h"
#include "economy/missions/MissionUtils.h"

namespace {

// The tries count from 0 to 5, so the sixth defeat in a row ends the career with an exception.
constexpr int kMostDefeats = 5; // in a row

double Megabytes() {
    constexpr double kPage = 4096, kMegabyte = 1 << 20;
    long all = 0, resident = 0;
    // Linux gives sizes in pages here, the resident ones second: 25600 pages of 4096 bytes make
    // 100 MB. If the file can't be read, resident stays 0.
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident) * kPage / kMegabyte;
}

Stops WholeTour() {
    Stops all;
    // The order counts, for GetReadyFor walks the list from front to back: a room built by a stop
    // of kInRooms is there for the later themes in the same pass.
    for (const Stops& theme : {kAtHome, kInRooms, kInModes, kInTheArena, kShopping})
        std::ranges::copy(theme, std::back_inserter(all));
    return all;
}

// A line of the table that tells the game's pace.
struct Chapter {
    double minutes = 0, waited = 0;
    std::int64_t gold = 0, rubies = 0;
    int defeats = 0, power = 0;

    Chapter() = default;
    // Keeps the totals at the start of the act, and Print subtracts them: 5000 gold earned by then
    // and 8000 at the end print as 3000.
    explicit Chapter(const Career& player)
        : minutes(player.MinutesPlayed()),
          waited(player.HoursWaited()),
          gold(player.GoldEarned()),
          rubies(player.RubiesEarned()) {}
    static void PrintTitles() {
        std::puts(
            "act  minutes  defeats  level    power/asked  gold earned/left  rubies earned/left  material  waited  "
            "memory");
    }
    void Print(const Career& player, const DBMissionConfig& last) const {
        const auto save = player.Save();
        std::printf("%3d %8.0f %8d %6d %8d/%-6d %10lld/%-6lld %11lld/%-6lld %9d %5.0f h %4.0f MB\n", last.act_ref_id,
                    player.MinutesPlayed() - minutes, defeats, save->level, power, last.power,
                    static_cast<long long>(player.GoldEarned() - gold), static_cast<long long>(save->gold),
                    static_cast<long long>(player.RubiesEarned() - rubies), static_cast<long long>(save->ruby),
                    save->material.value_or(MaterialData()).m, player.HoursWaited() - waited, Megabytes());
    }
};

class WholeCareer : public Career {
protected:
    void SetUp() override {
        // A skip in SetUp keeps the test's body from running. The variable need only exist, its
        // value isn't read.
        if (!std::getenv("CAREER")) GTEST_SKIP() << "It takes a minute or two: CAREER=1 ./check -R WholeCareer";
    }
    void WinTheAct(int act) {
        Do("act " + std::to_string(act), [&] { Open(); });
        // Taken after Open, and anew for each act, which also sets defeats and power back to 0.
        m_Chapter = Chapter(*this);
        for (int number = 1; number <= kMissionsOfAnAct; number++)
            Win(*DBHelper::GetMissionConfigByActAndNum(act, number), MissionDifficulty::Normal);
        m_Chapter.Print(*this, *DBHelper::GetMissionConfigByActAndNum(act, kMissionsOfAnAct));
    }

private:
    // What has to be won first is won first.
    void Win(const DBMissionConfig& mission, MissionDifficulty difficulty) {
        // The check names one missing mission at a time, so it is asked again after each win. That
        // mission may be locked itself, hence the recursion, and may be wanted on Hard although
        // WinTheAct asks only for Normal.
        while (true) {
            const auto unlock = MissionUtils::CheckMissionUnlocked(mission, difficulty);
            if (unlock.isUnlocked) break;
            Win(*DBHelper::GetMissionConfigByActAndNum(unlock.first.act, unlock.first.number), unlock.difficulty);
        }
        const bool isHard = difficulty == MissionDifficulty::Hard;
        const std::string name = std::to_string(mission.act_ref_id) + "-" + std::to_string(mission.number);
        for (int tries = 0; tries <= kMostDefeats; tries++) {
            const auto spent = GoldSpent();
            if (!IsFighting()) GetReadyFor(name); // the very first mission begins by itself
            // Checked on the first try only, for after a defeat there may be nothing left to buy.
            if (tries == 0 && mission.missionId > 1)
                EXPECT_GT(GoldSpent(), spent) << "nothing is worth its gold before " << name;
            m_Chapter.power = Power();
            EXPECT_GE(m_Chapter.power, isHard ? mission.power_hard : mission.power) << name << " comes too early";
            bool isWon = false;
            Do(name, [&] { isWon = IsFighting() ? FightOn() : Play(mission, difficulty); });
            if (isWon) return;
            m_Chapter.defeats++;
        }
        throw std::runtime_error(name + " is lost again and again");
    }

    void GetReadyFor(const std::string& mission) {
        // A stop whose visit returns false comes up again before the next try or mission. The
        // errands run each time, after the tour.
        for (const Stop& stop : m_Tour)
            if (Save()->level >= stop.fromLevel && !m_Seen.contains(stop.name))
                Do("before " + mission + ", " + stop.name, [&] {
                    if (stop.visit(*this)) m_Seen.insert(stop.name);
                    CloseAll();
                });
        for (const Errand& errand : kErrands) Do("before " + mission + ", " + errand.name, [&] { errand.run(*this); });
    }

    Chapter m_Chapter;

protected:
    // The fixture is built when the test runs, by which time the tables in the other files are
    // initialised. A global here might copy them while they are still empty.
    Stops m_Tour = WholeTour();
    std::set<std::string> m_Seen; // of the tour
};

TEST_F(WholeCareer, LeadsFromAnEmptyFolderToTheVictoryOverYmir) {
    Chapter::PrintTitles();
    double memory = 0; // after the first act
    // The first start brings the tables.
    for (int act = 1; act == 1 || act <= DBHelper::GetListActConfigs().Count(); act++) {
        WinTheAct(act);
        if (act > 1) continue;
        EXPECT_EQ(HoursWaited(), 0) << "a new player shouldn't have to wait";
        memory = Megabytes();
    }
    // The first act has loaded the tables, so it is the fair measure: 200 MB then allow 260 MB at
    // the end.
    EXPECT_LE(Megabytes(), 1.3 * memory);
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), DBHelper::GetListHeroConfigs().size());
    for (const Stop& stop : m_Tour) EXPECT_TRUE(m_Seen.contains(stop.name)) << stop.name << " was never to be had";
}

}
