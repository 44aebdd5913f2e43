#pragma once
#include "data/facade/Account.h"
#include "data/records/MissionConfig.h"
#include "support/Inspector.h"
#include "support/Program.h"

// One player's life with the game. He has a finger, eyes, patience and what the game paid him. Where a player would
// read the screen he may read his own save, but he writes nothing, and only time itself is moved for him.
class Career : public Program {
public:
    Career();

    // What follows stands below this name in a failure and in the log that CAREER_LOG=1 prints.
    template <class F>
    void Do(const std::string& what, F&& deed) {
        try {
            m_Doing = what;
            m_DoingSince = MinutesPlayed();
            deed();
        } catch (const std::exception& error) {
            throw std::runtime_error(m_Doing + ": " + error.what() + Circumstances());
        }
    }
    void Open(double hoursLater = 0); // the program; closes it before
    void SleepUntilMorning();
    void Look(double seconds = 2); // and answer what came up by itself, until the screen is quiet

    // ---- the finger
    void Press(std::string_view button); // by its name or its words, wherever it lies; then looks
    void Press(const Object& element);
    bool TryPress(std::string_view button); // false when it isn't there, covered or greyed
    static const Object* InReach(std::string_view button);
    static bool IsOpen(std::string_view dialog) { return Inspector::Find(dialog); }
    void CloseAll(); // dialogs
    // Where he has the choice, the next answer to this screen isn't his usual one.
    void AnswerOnce(std::string_view screen, std::string_view button) { m_Wishes[screen] = button; }

    // ---- the ways between screens
    static bool IsAt(std::string_view scene);
    void GoHome();
    void GoToTheHub(std::string_view section = "campaign");
    void GoToTheHeroRoom();
    void GoInto(std::string_view tile, std::string_view scene); // from home

    // ---- missions
    enum class Manner { Fights, StandsStill }; // before a boss
    void Choose(const DBMissionConfig& mission, MissionDifficulty difficulty);
    bool Play(const DBMissionConfig& mission, MissionDifficulty difficulty); // whether he won
    bool Fight(const std::function<void()>& start,
               Manner manner = Manner::Fights); // in any mode; gets the stamina for it
    static bool IsFighting();
    bool FightOn(Manner manner = Manner::Fights); // the mission that has begun, until its result was left

    // ---- what he has
    static Row<DBGameData> Save() { return DBHelper::GetGameData(); }
    static bool HasGold(int price) { return Save()->gold >= price; }
    // What he wants and can't pay yet he saves for.
    bool HasRubies(int price);
    bool CanSpare(int rubies) const { return rubies == 0 || Save()->ruby - rubies >= m_SavesFor; }
    static int Power(); // of his strongest hero
    double MinutesPlayed() const;
    double HoursWaited() const { return m_HoursWaited; }
    std::int64_t GoldEarned() const { return m_Gold.earned; }
    std::int64_t GoldSpent() const { return m_Gold.Spent(); }
    std::int64_t RubiesEarned() const { return m_Rubies.earned; }

private:
    struct Purse {
        std::int64_t has = 0, earned = 0;
        void Count(std::int64_t now) {
            earned += std::max<std::int64_t>(now - has, 0);
            has = now;
        }
        std::int64_t Spent() const { return earned - has; }
    };
    bool Answer();
    void Inspect(std::string_view screen);
    void Tell(const std::string& deed);
    std::string Circumstances() const;

    Inspector m_Inspector;
    std::set<std::string, std::less<>> m_Inspected, m_Pictured; // since the program was opened
    std::map<std::string_view, std::string_view> m_Wishes;      // a button for each screen
    std::vector<std::string> m_LastDeeds;
    std::string m_Doing, m_LastAnswer, m_Scene;
    Purse m_Gold, m_Rubies;
    int m_SavesFor = 0; // rubies
    double m_DoingSince = 0, m_MinutesBefore = 0, m_HoursWaited = 0;
};
