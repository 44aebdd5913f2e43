#pragma once
#include "heroes/Field.h"

// Reads the heroes of a new game, before the field makes a world of its own.
class StarterHeroes {
protected:
    StarterHeroes() { All(); }
    static const std::vector<HeroModel>& All();
};

// The field for any hero of the game, with the skills of its rows.
class SkillField : protected StarterHeroes, public Field {
public:
    static constexpr float kArenaRatio = 1.5f;

    // Its numbers are the field's round ones: "dmg" is kSkillRatio, "dmg_pvp" kArenaRatio, each cooldown kCooldown.
    static HeroModel Starter(const Text& name);
    HeroController& PlayAs(const Text& name); // from now on an animation that its figures lack fails the test
    static Key KeyOf(int button) { return button == 0 ? Key::E : Key::R; }
    void Use(int button, double heldFor = 0.06) { Press(KeyOf(button), heldFor); }
    void UseAsABot(int button); // prepare and start in one frame
    void WaitForSkills();       // until none runs
};

// What one skill does when it is used once against a foe that stands still. Each hero's test file brings its rows:
//
//     INSTANTIATE_TEST_SUITE_P(Hank, SkillEffect, testing::Values(SkillRow{...}, SkillRow{...}));
struct SkillRow {
    const char* hero;
    int button;
    float foeAt = 5;                                   // ahead of the hero
    float onEnemy = 0, onRival = 0;                    // the damage in all, in seconds of the hero's shooting
    float tolerance = 0.001f;                          // the same; for what depends on luck
    bool (*marks)(const CharacterBase& foe) = nullptr; // at some moment true of a foe, never of a mate
    bool (*shows)(HeroController& hero) = nullptr;     // false before, at some moment true
};
inline void PrintTo(const SkillRow& row, std::ostream* out) { *out << row.hero << ", button " << row.button; }

class SkillEffect : public SkillField, public testing::WithParamInterface<SkillRow> {
protected:
    void Watch(const CharacterBase& foe, const CharacterBase* mate);
};
