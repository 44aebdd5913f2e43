/*
 * Turns a line of text into an object in the level. Piece::Read finds the kind in a table, takes
 * over that kind's usual settings, lets the line overwrite them and rejects words that the kind
 * doesn't have. Build then instantiates the kind's template and hands it to the kind's set-up
 * function, which copies the settings into the components. The set-up functions ask for settings
 * by name, so each name they use must stand in the table's row for that kind.
 */
#include "ingame/pieces/Piece.h"

#include "engine/core/Make.h"
#include "engine/draw/DrawnPictures.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Ground.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/run/PlatformController.h"
#include "ingame/pieces/Chasers.h"
#include "ingame/pieces/DropablePlatform.h"
#include "ingame/pieces/MovableGround.h"
#include "ingame/pieces/ReflexPlane.h"
#include "ingame/race/LayerStrip.h"
#include "ingame/race/ScrollBG.h"
#include "ingame/race/ScrollingBG.h"
#include "ingame/race/Truck.h"
#include "ingame/traps/AutoSpawnBombTrap.h"
#include "ingame/traps/DartTrap.h"
#include "ingame/traps/TrapDPS.h"

namespace {

using figures::Level;

// ---- how each kind takes its settings

void SetUpDarts(Object& object, const Piece& piece, const Level&) {
    auto& darts = Need<DartTrap>(object);
    object.SetLocalRotation(piece["turn"]);
    darts.m_DetectCollider->SetupRangeDetect(piece["range"]);
    darts.m_RoundTime = piece["every"];
    darts.m_DelayStart = piece["delay"];
    // The cast cuts off the fraction: a count of 3.7 gives 3.
    darts.m_BulletsPerShot = static_cast<int>(piece["count"]);
    darts.m_DeltaTimeBullet = piece["gap"];
    darts.m_BulletData->m_BulletSpeed = piece["speed"];
}

void SetUpSpawner(Object& object, const Piece& piece, const Level&) {
    auto& spawner = Need<AutoSpawnBombTrap>(object);
    spawner.m_DetectCollider->SetupRangeDetect(piece["range"]);
    spawner.m_SpawnPeriod = piece["every"];
    // Starts the count so that only the delay is missing from a full period: every 3 with delay 1
    // starts at 2.
    spawner.m_TimeCount = piece["every"] - piece["delay"];
}

void SetUpThrower(Object& object, const Piece& piece, const Level& look) {
    SetUpSpawner(object, piece, look);
    auto& spawner = Need<AutoSpawnBombTrap>(object);
    spawner.m_KegSpeed = piece["speed"];
    // Without a route the written speed stands; with one, the computed throw below replaces it.
    if (piece.route.empty()) return;
    // The throw that comes down on that place.
    const float seconds = piece["flight"];
    const Vec2 gravity = Physics::Gravity() * Need<Body>(*spawner.m_PrefKeg).m_GravityScale;
    // Solves way = velocity * t + gravity * t * t / 2 for the velocity. With a target 4 to the
    // left at the same height, a flight of 1 second and a gravity of -10, it is (-4, 0) - (0, -5)
    // = (-4, 5). A flight of 0 would divide by zero.
    const Vec2 velocity = (piece.route.back() - piece.at) / seconds - gravity * (seconds / 2);
    // The target marks the tip of the velocity, not the place where the keg comes down: its
    // direction from the spawner is that of the throw, and its distance is the speed.
    spawner.m_TargetShoot = Object::Create("Target", &object);
    spawner.m_TargetShoot->SetLocalPosition(velocity);
    spawner.m_KegSpeed = velocity.Length();
    spawner.RANDOM_DIRECT = false;
}

void SetUpMagma(Object& object, const Piece& piece, const Level&) {
    const float width = piece["wide"];
    Need<BoxCollider>(object).m_Size.x = width;
    // At the usual width of 2 the lava keeps a scale of 1; a pool 5 wide stretches it to 2.5.
    NeedBelow(object, "lava").SetLocalScale({width / 2, 1});
    NeedBelow(object, "leftRim").SetLocalPosition({-width / 2, 0});
    NeedBelow(object, "rightRim").SetLocalPosition({width / 2, 0});
    const Object& bubbles = NeedBelow(object, "bubbles");
    // Adds copies in pairs, one unit apart, and keeps them off the rims. A pool 5 wide has its
    // limit at 2.1, so they stand at 1 and 2 on both sides; one 2 wide has its limit at 0.6 and
    // gets none.
    for (float x = 1; x < width / 2 - 0.4f; x++)
        for (const float side : {-x, x}) Object::Instantiate(bubbles, piece.at + Vec2{side, 0}, &object);
}

// Its upper edge has its middle at the parent's place.
GroundBlock& AddBlock(Object& parent, Vec2 size, Level::Block::Kind kind, const Piece& piece, const Level& look) {
    const std::string& surface = piece.Word("of");
    // A copy of the look without its blocks, so that the new block takes the level's style and is
    // the only one, which back() then finds.
    Level own = look;
    own.blocks.clear();
    // The rectangle is given by its lower left corner: a deck 4 wide and 0.47 thick at (10, 5)
    // starts at (8, 4.53).
    own.AddBlock({piece.at.x - size.x / 2, piece.at.y - size.y, size.x, size.y}, kind,
                 surface == "usual" ? "" : surface);
    auto* block = Object::Create("Block", &parent)->AddComponent<GroundBlock>();
    block->Show(own, own.blocks.back());
    block->GetObject()->SetLocalPosition({0, -size.y / 2});
    PlatformController::MakeSolid(*block);
    return *block;
}

void SetUpDrop(Object& object, const Piece& piece, const Level& look) {
    const Vec2 size{piece["wide"], DropablePlatform::kThickness};
    Need<DropablePlatform>(object).SetDeck(
        Need<BoxCollider>(AddBlock(object, size, Level::Block::Kind::Open, piece, look)));
}

void SetUpGround(Object& object, const Piece& piece, const Level& look) {
    constexpr int kBeforeChasm = -93;
    GroundBlock& block = AddBlock(object, {piece["wide"], piece["high"]}, Level::Block::Kind::Solid, piece, look);
    block.m_SortingOrder = kBeforeChasm;
    block.GetObject()->AddComponent<PlatformController>()->m_IsMovableGround = true;
}

void SetUpBounce(Object& object, const Piece& piece, const Level&) {
    auto& plane = Need<ReflexPlane>(object);
    object.SetLocalRotation(piece["turn"]);
    plane.m_Collider->m_Size.x = piece["wide"];
    // The normal depends on the rotation, so this has to follow the turn. A turn of 180 makes it
    // (0, -1), which is a ceiling.
    plane.UpdateNormal();
}

void SetUpFence(Object& object, const Piece& piece, const Level&) { object.SetLocalRotation(piece["turn"]); }

void SetUpSnowBall(Object& object, const Piece& piece, const Level&) {
    auto& ball = NeedBelow<SnowBall>(object);
    ball.m_Speed = piece["speed"];
    ball.m_Within = piece["within"];
    ball.m_DelayStart = piece["delay"];
    // Replaces the 4 seconds from the manager's constructor. The fire wall has no such setting, so
    // its spacing isn't set from the level.
    Need<SnowBallManager>(object).m_DeltaTime = piece["apart"];
}

void SetUpFireWall(Object& object, const Piece& piece, const Level&) {
    auto& wall = NeedBelow<FireWall>(object);
    wall.GetObject()->SetLocalRotation(piece["turn"]);
    wall.m_Speed = piece["speed"];
    wall.m_Within = piece["within"];
    wall.m_DelayStart = piece["delay"];
    // Begins with an empty list, so that the route holds the level's points and nothing else, in
    // the order written.
    wall.m_MovePath = List<Vec2>::Empty();
    for (const Vec2 point : piece.route) wall.m_MovePath.push_back(point);
}

void SetUpDecoration(Object& object, const Piece& piece, const Level&) {
    const std::string& name = piece.Word("show");
    // Only reported: the object is still built, with the name that wasn't found.
    if (!figures::FigureLibrary::Get().FindFigure(name, {})) Log::Error("There is no figure " + name);
    auto& figure = Need<Skeleton>(object);
    figure.m_Figure = name;
    figure.m_SortingOrder = static_cast<int>(piece["order"]);
    // A negative scale mirrors it left to right without turning it upside down: -1.5 gives (-1.5,
    // 1.5).
    object.SetLocalScale({piece["scale"], std::abs(piece["scale"])});
}

void SetUpTruck(Object& object, const Piece& piece, const Level&) {
    AutoSpawnBombTrap& spawner = *Need<Truck>(object).m_BombSpawner;
    spawner.m_SpawnPeriod = piece["every"];
    spawner.m_TimeCount = piece["every"] - piece["delay"];
    spawner.m_KegSpeed = piece["speed"];
}

// Each layer passes at its own share of the speed.
void SetUpBackdrop(Object& object, const Piece& piece, const Level& look) {
    constexpr int kFarthest = -900; // before the sky
    const Object* original = Resources::LoadTemplate("LevelDesign/Environment/Pieces/BackdropLayer");
    int number = 0;
    for (const Level::Layer& layer : look.layers) {
        auto& band = *Make<ScrollBG>(original, piece.at, &object);
        auto& strip = Need<LayerStrip>(*band.m_Instance0);
        strip.m_Level = look.name;
        strip.m_SortingOrder = kFarthest + number;
        // The number goes up here, after the sorting order has used it, so both belong to the same
        // layer: the third one gets index 2 and order -898.
        strip.m_Layer = number++;
        strip.m_Width = band.m_Range = piece["wide"];
        // A strip is drawn from its place to the right, so it has left the backdrop's starting
        // edge once it stands a full width to the left: at x 0 and 45 wide, that is -45.
        band.m_LeftPos = piece.at.x - band.m_Range;
        band.m_MoveSpeed = piece["speed"] * layer.scroll;
    }
}

void SetUpStream(Object& object, const Piece& piece, const Level&) {
    auto& stream = Need<ScrollingBG>(object);
    ScrollingSprite& sprite = *stream.m_MeshRender;
    sprite.m_Picture = "prop/" + piece.Word("show");
    const DrawnPictures::Drawn* drawn = DrawnPictures::Find(sprite.m_Picture);
    if (!drawn) return Log::Error("There is no picture " + sprite.m_Picture);
    // The size of one copy of the picture in the world. The lines below count in such copies.
    const Vec2 one = drawn->area.Size() * (kShapeUnit * piece["scale"]);
    sprite.m_Color = FindColor(piece.Word("tint"), {});
    sprite.m_Size = {piece["wide"], one.y};
    // With a picture 3 wide, a stream 24 wide repeats it 8 times, and a speed of 15 becomes 5
    // pictures a second.
    sprite.m_Repeats = {piece["wide"] / one.x, 1};
    stream.m_VelocityX = piece["speed"] / one.x;
}

struct Kind {
    std::string_view name;
    const char* original; // below LevelDesign/Environment/
    const char* usual;    // all its settings; one that is a number here must be one in the level
    void (*setUp)(Object&, const Piece&, const Level&);
    // A row that leaves this out takes no route, and a `to` in its line is then refused as an
    // unknown word.
    enum { Never, May, Must } hasRoute = Never;
};

constexpr char kThrower[] = "every 3 delay 1 range 12 speed -8 flight 1";
constexpr char kDropper[] = "every 3 delay 0 range 9";

// The settings are pairs of a name and its usual value, since Read takes them two words at a time.
// A name missing here can't be set in a level, and a set-up function that asks for it gets
// std::out_of_range from the map.
constexpr Kind kKinds[] = {
    {"darts", "Trap/DartTrap", "turn 90 every 2.5 delay 0 count 3 gap .15 speed 7 range 10", SetUpDarts},
    {"kegs", "Pieces/KegSpawner", kThrower, SetUpThrower, Kind::May},
    {"snowballs", "Pieces/SnowSpawner", kThrower, SetUpThrower, Kind::May},
    {"stones", "Pieces/StoneSpawner", kDropper, SetUpSpawner},
    {"ice", "Pieces/IceSpawner", kDropper, SetUpSpawner},
    {"magma", "Trap/MagmaPool", "wide 2", SetUpMagma},
    {"drop", "Pieces/DropablePlatform", "wide 4 of girder", SetUpDrop},
    {"ground", "Pieces/MovableGround", "wide 5.5 high 12 of usual", SetUpGround},
    {"bounce", "Pieces/ReflexPlane", "wide 20 turn 0", SetUpBounce},
    {"fence", "Pieces/BossFence", "turn 0", SetUpFence},
    {"snowball", "Pieces/SnowBallManager", "speed 4.2 within 0 delay 1 apart 8", SetUpSnowBall},
    {"firewall", "Pieces/FireWallManager", "speed 3.8 within 0 delay 1 turn 0", SetUpFireWall, Kind::Must},
    {"decor", "Pieces/Decoration", "show nothing scale 1 order -105", SetUpDecoration},
    {"truck", "Pieces/Truck", "every 3 delay 3 speed -5.5", SetUpTruck},
    {"backdrop", "Pieces/Backdrop", "speed 15 wide 45", SetUpBackdrop},
    {"stream", "Pieces/Stream", "show nothing tint ffffff speed 15 wide 24 scale 1", SetUpStream},
};

// The reference stays valid, as the table lasts as long as the program.
const Kind& KindOf(const std::string& name) {
    const auto* kind = std::ranges::find(kKinds, name, &Kind::name);
    if (kind == std::end(kKinds)) throw std::invalid_argument("there is no piece '" + name + "'");
    return *kind;
}

}

Piece Piece::Read(const TextLine& line) {
    Piece piece;
    piece.kind = line[1];
    piece.at = line.Point(2);
    const Kind& kind = KindOf(piece.kind);
    std::vector<std::string> numbers;
    for (const TextLine& usual : TextLine::Read(kind.name, kind.usual))
        for (std::size_t i = 0; i < usual.Count(); i += 2) {
            piece.m_Settings[usual[i]] = usual[i + 1];
            // Remembers which settings are numbers by the look of their usual value, so that the
            // level's own values can be held to the same.
            if (usual.IsNumber(i + 1)) numbers.push_back(usual[i]);
        }

    // The first four words are `piece KIND X Y`.
    for (std::size_t i = 4; i < line.Count(); i += 2) {
        if (line[i] == "to" && kind.hasRoute != Kind::Never) {
            // `to X Y` is one word longer than a setting, hence the extra step: with `to` at 4,
            // the point is read from 5 and 6, and the loop goes on at 7.
            piece.route.push_back(line.Point(++i));
            continue;
        }
        if (!piece.m_Settings.contains(line[i])) throw std::invalid_argument("unknown word '" + line[i] + "'");
        // The results of this call and the next are dropped; they are made to check the word while
        // the line is being read, before any object exists.
        if (std::ranges::count(numbers, line[i])) line.Number(i + 1);
        if (line[i] == "of") figures::Surface::Named(line[i + 1]);
        // When a setting is written twice, the later one counts.
        piece.m_Settings[line[i]] = line[i + 1];
    }
    if (kind.hasRoute == Kind::Must && piece.route.empty()) throw std::invalid_argument("it needs a route: to X Y");
    return piece;
}

// Throws before anything is created if the kind or its template doesn't exist. The settings go in
// after the instantiation, so they overwrite what the template holds.
Object* Piece::Build(const figures::Level& look, Object& parent) const {
    const Kind& its = KindOf(kind);
    const Object* original = Resources::LoadTemplate(std::string("LevelDesign/Environment/") + its.original);
    if (!original) throw std::runtime_error(std::string("there is no template ") + its.original);
    Object* object = Object::Instantiate(*original, at, &parent);
    its.setUp(*object, *this, look);
    return object;
}
