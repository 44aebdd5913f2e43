/*
 * Reads a level's text line by line into a LevelPlan. The first word of a line picks a reader from
 * a table, and a line that starts with a number is an enemy group. Readers append to the plan, and
 * those for cameras, entrances, waves and groups work on the zone or wave opened last, so the
 * order of lines carries meaning. Once all lines are in, a final pass sets how low each zone's
 * camera may go, which needs the complete ground and the next zone. Unknown words and misplaced
 * lines raise invalid_argument.
 */
#include "ingame/map/LevelPlan.h"

#include <set>

#include "data/models/EnemyKinds.h"
#include "engine/resources/Resources.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"

namespace {

using ZoneType = EnemyZoneModel::ZoneType;
using BlockKind = figures::Level::Block::Kind;

constexpr float kBottom = -12;    // of the ground
constexpr float kFallsFor = 3.5f; // from the brink of a chasm
constexpr float kPlatformHeight = 0.47f;
constexpr float kEyeHeight = 2.8f;   // of the camera above the lowest ground, at least
constexpr float kHeroInView = 0.55f; // from below: one jump doesn't lift the road out of sight
constexpr float kClimberInView = 0.4f;
constexpr float kViewWidth = 18;
constexpr float kEntranceHeight = 8;                // half of it
constexpr float kLockedEntrance = 3, kEntrance = 2; // half its width
constexpr int kMostInGroup = 1000;                  // all of them are made ready as it begins

// Turns a written word into an enum value. An unknown name throws here, so the readers can use the
// result unchecked.
template <class E>
E Named(const std::string& word) {
    if (const auto value = EnumOf<E>(word)) return *value;
    throw std::invalid_argument("unknown name '" + word + "'");
}

template <class T>
using Words = std::initializer_list<std::pair<std::string_view, T*>>;

// Gives the address the word's value is to be written to, or null for a word not in the list.
template <class T>
T* Find(Words<T> words, std::string_view word) {
    const auto* found = std::find_if(words.begin(), words.end(), [&](auto& one) { return one.first == word; });
    return found == words.end() ? nullptr : found->second;
}

// What follows the fixed words: names, each with its number, and flags, which stand alone.
void ReadSettings(const TextLine& line, std::size_t first, Words<float> numbers, Words<bool> flags = {}) {
    // A number's name also uses up the word after it through ++i. In "after 2 hold" the first
    // round takes "after" and 2, the second finds the flag "hold". Settings not named keep the
    // value they had before the call.
    for (std::size_t i = first; i < line.Count(); i++) {
        if (bool* flag = Find(flags, line[i]))
            *flag = true;
        else if (float* number = Find(numbers, line[i]))
            *number = line.Number(++i);
        else
            throw std::invalid_argument("unknown word '" + line[i] + "'");
    }
}

void SetAll(json::Node& entry, std::initializer_list<std::pair<const char*, float>> members) {
    for (const auto& [key, number] : members) entry.Set(key, number);
}

// Holds the plan by reference, so the plan must outlive it. One reader serves one plan, as it also
// remembers which zones were given a lowest camera height.
class PlanReader {
public:
    explicit PlanReader(LevelPlan& plan) : m_Plan(plan) {}

    void Read(const TextLine& line) {
        if (line.IsNumber(0)) return ReadGroup(line);
        // Built once, at the first line that needs it. Pairs such as teach and taught share a
        // reader, which looks at word 0 again to tell them apart; a new word for a shared reader
        // needs a case there too.
        static const std::map<std::string_view, void (PlanReader::*)(const TextLine&)> kReaders = {
            {"mission", &PlanReader::ReadMission},   {"look", &PlanReader::ReadLook},
            {"ground", &PlanReader::ReadGround},     {"platform", &PlanReader::ReadPlatform},
            {"walls", &PlanReader::ReadWalls},       {"put", &PlanReader::ReadProp},
            {"trap", &PlanReader::ReadTrap},         {"item", &PlanReader::ReadItem},
            {"respawn", &PlanReader::ReadPoint},     {"report", &PlanReader::ReadPoint},
            {"teach", &PlanReader::ReadLesson},      {"taught", &PlanReader::ReadLesson},
            {"tip", &PlanReader::ReadTip},           {"zone", &PlanReader::ReadZone},
            {"camera", &PlanReader::ReadCamera},     {"entrance", &PlanReader::ReadEntrance},
            {"tutorial", &PlanReader::ReadTutorial}, {"wave", &PlanReader::ReadWave},
            {"then", &PlanReader::ReadSubwave},      {"waiting", &PlanReader::ReadWaiting},
            {"block", &PlanReader::ReadBlock},       {"behind", &PlanReader::ReadBlock},
            {"chasm", &PlanReader::ReadChasm},       {"piece", &PlanReader::ReadPiece},
            {"play", &PlanReader::ReadPlayType},     {"environment", &PlanReader::ReadEnvironment},
            {"spawn", &PlanReader::ReadSpawn},
        };
        const auto reader = kReaders.find(line[0]);
        if (reader == kReaders.end()) throw std::invalid_argument("unknown word '" + line[0] + "'");
        (this->*reader->second)(line);
    }

    // A zone's camera stays until the next zone takes it, and must show the lowest ground up to there.
    void SetLowestCameras() const {
        // Example: a running zone at 10 is entered at 8 and the next one at 38. With a view 18
        // wide, ground from 8 to 38 + 4.5 = 42.5 counts. If its lowest top is -3, the least height
        // becomes -3 + 2.8 = -0.2.
        for (std::size_t i = 0; i < m_Plan.zones.size(); i++) {
            const EnemyZoneModel& zone = *m_Plan.zones[i];
            // A height written in the plan wins over the computed one.
            if (m_HaveLowest.contains(&zone)) continue;
            const float half = zone.m_CamProps->m_CameraWidth / 2;
            // A locked zone counts from the left edge of its view, the others from where the hero
            // enters.
            const float from = zone.m_ZoneType == ZoneType::LockScene ? zone.m_Pos.x - half : EntranceOf(zone);
            const float to =
                i + 1 < m_Plan.zones.size() ? EntranceOf(*m_Plan.zones[i + 1]) + half / 2 : zone.m_Pos.x + half;
            // Starting from the zone's own height keeps the result defined where no solid block
            // lies in the stretch. Blocks that merely touch its ends don't count.
            float lowest = zone.m_Pos.y;
            for (const auto& [area, kind, surface] : m_Plan.look.blocks)
                if (kind == BlockKind::Solid && area.x < to && area.Right() > from)
                    lowest = std::min(lowest, area.Top());
            zone.m_CamProps->m_MinHeight = lowest + kEyeHeight;
        }
    }

private:
    // The left edge of the entrance in map coordinates: m_TriggerPos is relative to the zone and
    // m_TriggerH is half the width.
    static float EntranceOf(const EnemyZoneModel& zone) { return zone.m_Pos.x + zone.m_TriggerPos.x - zone.m_TriggerH; }
    // For the optional surface at the end of a block's line.
    static std::string WordOrNone(const TextLine& line, std::size_t index) {
        return index < line.Count() ? line[index] : "";
    }

    // ---- the map
    void ReadMission(const TextLine& line) {
        m_Plan.act = ToInt(line.Number(1));
        m_Plan.number = ToInt(line.Number(2));
    }
    void ReadPlayType(const TextLine& line) { m_Plan.playType = Named<PlayType>(line[1]); }
    void ReadEnvironment(const TextLine& line) { m_Plan.environment = Named<EvnType>(line[1]); }
    void ReadLook(const TextLine& line) {
        const figures::Level* look = figures::Level::Find(line[1]);
        if (!look) throw std::invalid_argument("there is no level '" + line[1] + "' to look like");
        // Replaces the whole look, so this line has to come before those for ground, platforms,
        // blocks, chasms and props; what they had added to the look would be lost. The borrowed
        // level's own blocks and props are dropped, the rest of it stays.
        m_Plan.look = *look;
        m_Plan.look.blocks.clear();
        m_Plan.look.props.clear();
    }
    void ReadGround(const TextLine& line) {
        const float left = line.Number(1), top = line.Number(2), right = line.Number(3);
        // The line gives the top, and the block reaches down to kBottom: a top of 2 makes it 14
        // high.
        m_Plan.look.AddBlock({left, kBottom, right - left, top - kBottom}, BlockKind::Solid, WordOrNone(line, 4));
    }
    void ReadPlatform(const TextLine& line) {
        const Vec2 corner = line.Point(1);
        // The written corner is the upper left one, while a block's area starts at its lower left.
        // A platform at height 3 fills 2.53 to 3, and its walkable top stays where it was written.
        m_Plan.look.AddBlock({corner.x, corner.y - kPlatformHeight, line.Number(3), kPlatformHeight}, BlockKind::Open,
                             WordOrNone(line, 4));
    }
    void ReadBlock(const TextLine& line) {
        const Vec2 corner = line.Point(1), size = line.Point(3);
        m_Plan.look.AddBlock({corner.x, corner.y - size.y, size.x, size.y},
                             line[0] == "block" ? BlockKind::Solid : BlockKind::Behind, WordOrNone(line, 5));
    }
    void ReadChasm(const TextLine& line) {
        const float left = line.Number(1), brink = line.Number(2), right = line.Number(3);
        // One line makes two things: the gap in the look and the trap that catches what falls in.
        // From 10 to 14 with the brink at 2, the trap is 4 wide and centred at (12, -1.5).
        m_Plan.look.chasms.push_back({left, right, brink});
        auto trap = std::make_shared<TrapModel>();
        trap->m_TrapType = TrapType::Chasm;
        trap->m_Position = {(left + right) / 2, brink - kFallsFor};
        trap->m_Scale = {right - left, 1};
        // Written last, when all fields are set, because TrapController parses this text before it
        // places the trap.
        trap->m_Data = trap->ToJSON().Write();
        m_Plan.traps.push_back(trap);
    }
    void ReadWalls(const TextLine& line) { m_Plan.walls = {line.Number(1), line.Number(2)}; }
    void ReadSpawn(const TextLine& line) { m_Plan.spawns.push_back(line.Point(1)); }
    void ReadProp(const TextLine& line) { m_Plan.look.props.push_back(figures::Level::Prop::Read(line)); }
    void ReadPoint(const TextLine& line) {
        using Kind = LevelPlan::Point::Kind;
        m_Plan.points.push_back({line[0] == "respawn" ? Kind::Respawn : Kind::Report, line.Point(1)});
    }

    void ReadLesson(const TextLine& line) {
        const TriggerPhase phase = line[0] == "teach" ? TriggerPhase::StartTut : TriggerPhase::EndTut;
        LevelPlan::Lesson lesson{Named<TutCode>(line[1]), phase, line.Point(2)};
        // Words 2 and 3 are the point, so the settings start at 4.
        ReadSettings(line, 4, {{"after", &lesson.delay}, {"beams", &lesson.beamsWithin}},
                     {{"hold", &lesson.holdsHero}, {"once", &lesson.isOnce}});
        m_Plan.lessons.push_back(lesson);
    }
    void ReadTip(const TextLine& line) {
        LevelPlan::Tip tip{line[1], line.Point(2)};
        ReadSettings(line, 4, {{"for", &tip.seconds}}, {{"always", &tip.isAlways}});
        m_Plan.tips.push_back(tip);
    }

    void ReadPiece(const TextLine& line) { m_Plan.pieces.push_back(Piece::Read(line)); }
    void ReadTrap(const TextLine& line) {
        auto trap = std::make_shared<TrapModel>();
        trap->m_TrapType = Named<TrapType>(line[1]);
        trap->m_Position = line.Point(2);
        trap->m_Scale = {1, 1};
        // Defaults for what the line leaves out. These go into the stored text below and not into
        // fields of the model.
        float beam = 4, delay = 0, on = 2, off = 2, foot = 0, falls = 0;
        const bool hasRoute = trap->m_TrapType == TrapType::MovablePlatform;
        if (hasRoute && line[4] != "to") throw std::invalid_argument("its route comes first: to X Y");
        // A moving platform has "to X Y" in words 4 to 6, which pushes its settings back to 7.
        ReadSettings(line, hasRoute ? 7 : 4,
                     {{"wide", &trap->m_Scale.x},
                      {"high", &trap->m_Scale.y},
                      {"turn", &trap->m_Rotation},
                      {"range", &trap->m_RangeDected},
                      {"beam", &beam},
                      {"delay", &delay},
                      {"on", &on},
                      {"off", &off},
                      {"foot", &foot},
                      {"falls", &falls}});
        json::Node own = json::Node::Object();
        if (trap->m_TrapType == TrapType::BreakableWall) own.Set("height", foot);
        // A box is static unless "falls" is given a number other than 0.
        if (trap->m_TrapType == TrapType::BreakableBox) own.Set("is_static", falls == 0);
        // Kinds with nothing of their own leave m_DataExtend untouched.
        if (own.begin() != own.end()) trap->m_DataExtend = own.Write();
        json::Node entry = trap->ToJSON();
        // Every kind gets these four, whether or not the line named them.
        SetAll(entry, {{"range", beam}, {"delay", delay}, {"time_on", on}, {"time_off", off}});
        if (hasRoute) {
            // The route starts at the trap's own place; only its end is written.
            const Vec2 from = trap->m_Position, to = line.Point(5);
            SetAll(entry, {{"x1", from.x}, {"y1", from.y}, {"x2", to.x}, {"y2", to.y}});
        }
        trap->m_Data = entry.Write();
        m_Plan.traps.push_back(trap);
    }
    void ReadItem(const TextLine& line) {
        auto item = std::make_shared<ItemModel>();
        // The plan leaves out the prefix that the enum's names carry.
        item->m_ItemType = Named<ItemInGame::ItemType>("Item" + line[1]);
        item->m_Pos = line.Point(2);
        item->m_Data = item->ToJSON().Write();
        m_Plan.items.push_back(item);
    }

    // ---- zones
    EnemyZoneModel& Zone() const {
        if (m_Plan.zones.empty()) throw std::invalid_argument("this belongs into a zone");
        return *m_Plan.zones.back();
    }
    void ReadZone(const TextLine& line) {
        auto zone = std::make_shared<EnemyZoneModel>();
        // Comes before the settings, so that nothing it fills in can override them.
        zone->Normalize();
        zone->m_ZoneType = Named<ZoneType>(line[1]);
        zone->m_Pos = line.Point(2);
        bool goesOnUp = false;
        ReadSettings(line, 4, {}, {{"last", &zone->IS_LAST_ZONE}, {"endless", &zone->IS_END_LESS}, {"up", &goesOnUp}});
        if (goesOnUp) zone->m_NextMoveDirect = EnemyZoneModel::MoveDirect::Up;
        // Locked zones and climbs centre the view; elsewhere the ratio of 0.4 applies. The least
        // height is provisional: SetLowestCameras replaces it unless a camera line names "lowest".
        const bool isLocked = zone->m_ZoneType == ZoneType::LockScene;
        const bool isClimb = zone->m_ZoneType == ZoneType::MoveUp;
        *zone->m_CamProps = {.m_CameraWidth = kViewWidth,
                             .m_RatioX = isLocked || isClimb ? 0.5f : 0.4f,
                             .m_RatioY = isClimb ? kClimberInView : kHeroInView,
                             .m_MinHeight = kEyeHeight,
                             .m_CanMoveBack = isClimb};
        // A half, so a locked zone's entrance is 6 wide and the others' 4, until an entrance line
        // changes it.
        zone->m_TriggerH = isLocked ? kLockedEntrance : kEntrance;
        zone->m_TriggerV = kEntranceHeight;
        m_Plan.zones.push_back(zone);
    }
    void ReadCamera(const TextLine& line) {
        CameraProperty& camera = *Zone().m_CamProps;
        // "fixed" applies to the whole plan, though it is written under a zone.
        ReadSettings(line, 1,
                     {{"width", &camera.m_CameraWidth},
                      {"x", &camera.m_RatioX},
                      {"y", &camera.m_RatioY},
                      {"lowest", &camera.m_MinHeight}},
                     {{"fixed", &m_Plan.hasFixedCamera}});
        // Looks for the word itself, since the value alone can't tell a written height from the
        // default.
        if (std::ranges::count(line.Words(), "lowest")) m_HaveLowest.insert(&Zone());
    }
    void ReadEntrance(const TextLine& line) {
        EnemyZoneModel& zone = Zone();
        const float left = line.Number(1), right = line.Number(2);
        // Map coordinates become an offset and a half width. For a zone at 10, an entrance from 4
        // to 8 gives -4 and 2, and EntranceOf gets 10 - 4 - 2 = 4 back.
        zone.m_TriggerPos.x = (left + right) / 2 - zone.m_Pos.x;
        zone.m_TriggerH = (right - left) / 2;
        // Without a low and a high end the entrance keeps its default height.
        if (line.Count() <= 3) return;
        const float low = line.Number(3), high = line.Number(4);
        zone.m_TriggerPos.y = (low + high) / 2 - zone.m_Pos.y;
        zone.m_TriggerV = (high - low) / 2;
    }
    void ReadTutorial(const TextLine& line) { Zone().m_TutNameCode = line[1]; }

    // ---- enemies
    void ReadWave(const TextLine&) {
        auto& waves = Zone().m_ListWaveData;
        waves.push_back(std::make_shared<EnemyWaveModel>());
        // Counted after the push, so waves are numbered from 1, as are subwaves below.
        waves.back()->m_WaveNumber = waves.Count();
        // Each wave starts with a subwave without delay. Group lines rely on it: ReadGroup takes
        // the last subwave without looking whether there is one.
        AddSubwave(0);
    }
    void ReadSubwave(const TextLine& line) { AddSubwave(line.Count() > 1 ? line.Number(1) : 0); }
    void AddSubwave(float delay) {
        auto& subwaves = Wave().m_ListSubwaveData;
        subwaves.push_back(std::make_shared<EnemySubwaveModel>());
        subwaves.back()->m_SubWaveNumber = subwaves.Count();
        subwaves.back()->m_DelayTime = delay;
    }
    EnemyWaveModel& Wave() const {
        if (Zone().m_ListWaveData.empty()) throw std::invalid_argument("this belongs into a wave");
        return *Zone().m_ListWaveData.back();
    }

    void ReadWaiting(const TextLine& line) {
        // Word 0 is "waiting", so the group starts at word 1. It belongs to the zone itself and
        // needs no wave.
        auto group = MakeGroup(line, 1);
        group->AUTO_SPAWN = true;
        group->ACTIVE_WITH_ZONE = true;
        Zone().m_ListEnemiesAutoSpawn.push_back(group);
    }
    void ReadGroup(const TextLine& line) {
        Wave().m_ListSubwaveData.back()->m_ListGroupData.push_back(MakeGroup(line, 0));
    }
    Shared<EnemyGroupModel> MakeGroup(const TextLine& line, std::size_t first) const {
        auto group = std::make_shared<EnemyGroupModel>();
        group->m_NumberEnemy = ToInt(line.Number(first));
        if (group->m_NumberEnemy > kMostInGroup) throw std::invalid_argument("these are too many enemies");
        // Boss names are tried first; a word that names none must be an enemy's, or Named throws.
        // Just one of the two classes is set to a real kind.
        if (const auto boss = EnumOf<BossClass>(line[first + 1]); boss && *boss != BossClass::None) {
            group->m_BossClass = *boss;
            group->m_EnemyClass = EnemyClass::None;
        } else {
            group->m_EnemyClass = Named<EnemyClass>(line[first + 1]);
        }
        // Stored relative to the zone, and the sign decides the way it faces: in a zone at 20, an
        // enemy at 14 gets -6 and Right, one at 30 gets 10 and Left.
        group->m_PositionSpawn = line.Point(first + 2) - Zone().m_Pos;
        group->m_Direct = group->m_PositionSpawn.x < 0 ? MoveDirect::Right : MoveDirect::Left;
        ReadSettings(line, first + 4,
                     {{"after", &group->m_DelayTime},
                      {"every", &group->m_DeltaTime},
                      {"hp", &group->m_ScaleHP},
                      {"range", &group->m_CustomRange}});
        return group;
    }

    LevelPlan& m_Plan;
    // Addresses stay valid while the list grows, because the plan holds its zones by shared
    // pointer.
    std::set<const EnemyZoneModel*> m_HaveLowest;
};

}

LevelPlan LevelPlan::Read(const std::vector<TextLine>& lines) {
    LevelPlan plan;
    PlanReader reader(plan);
    for (const TextLine& line : lines) line.Guard([&] { reader.Read(line); });
    // Only now are the zones and blocks complete; a block may be written after the zone it lies
    // in.
    reader.SetLowestCameras();
    return plan;
}

// No text at that path gives nullopt, which the caller can tell from a plan that is empty.
std::optional<LevelPlan> LevelPlan::Load(const Text& path) {
    const auto text = Resources::ReadText(path);
    if (!text) return std::nullopt;
    return Read(TextLine::Read(*Resources::TextFile(path), *text));
}
