#pragma once
#include "data/models/MissionModel.h"
#include "enemies/waves/LevelData.h"
#include "engine/figures/Level.h"
#include "ingame/pieces/Piece.h"
#include "ingame/tutorial/TutTrigger.h"

// A level as people write it; assets/README.md explains the words. It becomes the look of a map and the lists of a
// mission, which ConvertToJSON turns into the stored form.
struct LevelPlan {
    struct Point {
        enum class Kind { Respawn, Report } kind;
        Vec2 at;
    };
    struct Lesson {
        TutCode code;
        TriggerPhase phase;
        Vec2 at;
        float delay = 0;
        float beamsWithin = 0; // the beam traps up to so far ahead wait for it
        bool holdsHero = false, isOnce = false;
    };
    struct Tip {
        Text code;
        Vec2 at;
        float seconds = 5;
        bool isAlways = false;
    };

    int act = 1, number = 1;
    PlayType playType = PlayType::Normal;
    EvnType environment = EvnType::Normal;
    bool hasFixedCamera = false;
    std::optional<std::pair<float, float>> walls; // of a strike or an arena: where the left and the right one stand
    figures::Level look;                          // with the ground and the props
    std::vector<Point> points;
    std::vector<Vec2> spawns;    // of an arena: where its heroes begin
    std::vector<Lesson> lessons; // in the controls
    std::vector<Tip> tips;
    std::vector<Piece> pieces; // placed with the map, outside the level data
    List<Shared<EnemyZoneModel>> zones = List<Shared<EnemyZoneModel>>::Empty();
    List<Shared<TrapModel>> traps = List<Shared<TrapModel>>::Empty();
    List<Shared<ItemModel>> items = List<Shared<ItemModel>>::Empty();

    static LevelPlan Read(const std::vector<TextLine>& lines); // complains about what it doesn't understand
    static std::optional<LevelPlan> Load(const Text& path);    // below assets/
};
