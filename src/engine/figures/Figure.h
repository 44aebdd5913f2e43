#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Shapes.h"

// What the text files of assets/figures say about a figure, ready to be animated. Figures face right; x points
// forward, y up, and the origin lies on the ground between the feet.
namespace figures {

// What an animation moves on a bone, or the value of a switch (its turn).
enum Channel { kTurn, kX, kY, kGrow, kChannels };

struct Bone {
    std::string name;
    int parent = -1;       // always earlier in the list
    int twin = -1;         // the same limb on the other side
    Vec2 joint;            // in the parent's space
    std::string atPoint;   // instead: where this point of the held item is
    Vec2 size{1, 1};       // width and length
    float sway = 0;        // degrees that it swings by itself
    float level = 0;       // 0 to 1: how much it stays level whatever the limb does
    bool isHidden = false; // until an animation shows it
    bool isFar = false;    // on the side away from the viewer
    std::vector<Shape> shapes;
};

// A bone's number over an animation's length, which is 1 here.
struct Curve {
    struct Key {
        float at = 0, value = 0;
    };
    int channel = 0; // bone * kChannels + Channel
    std::vector<Key> keys;
    float phase = 0;

    float At(float fraction, bool isCyclic) const;
    void CloseCycle(); // before the first At of a cyclic animation
};

struct Animation {
    struct Event {
        std::string name;
        float at = 0;
    };
    struct Show {
        std::string name; // of a hidden bone or of a child object
        float from = 0, to = 0;
    };
    float seconds = 1;
    bool isCyclic = false; // its end flows into its beginning
    bool isAdded = false;  // moves the bones on top of whatever the body does
    bool isReversed = false;
    bool alternatesSides = false; // the far limbs do the same half a round later
    bool staysAtEnd = false;      // holds the last pose, also when the game loops it
    std::vector<Curve> curves;
    std::vector<Event> events; // by time
    std::vector<Show> shows;

    bool Moves(int channel) const;
};

struct HitBox {
    int bone = -1;
    Vec2 center, size;
};

// The bone `bone` turns towards the place of `target`; `follower`, the head, takes a share of the turn.
struct AimConstraint {
    int bone = -1, target = -1, follower = -1;
    float lowest = -60, highest = 75, share = 0;
};

using PointMap = std::map<std::string, Vec2, std::less<>>;

struct Figure {
    std::string name;
    Palette palette;
    std::vector<Bone> bones;
    std::vector<std::vector<std::string>> drawOrder; // groups of bones that share one outline, the farthest first
    std::map<std::string, Animation, std::less<>> animations;
    std::map<std::string, std::string, std::less<>> sameAs; // other names of animations
    PointMap points;
    std::map<std::string, HitBox, std::less<>> hitBoxes;
    std::vector<float> setup; // of every channel
    AimConstraint aim;
    Vec2 farShift;
    float farShade = 0.75f;
    float scale = 1;
    bool isHero = false;  // stands out by a light edge
    bool isArmed = false; // both hands hold on to the weapon's points "grip" and "fore"

    // Set by Finish.
    float height = 0, soleHeight = 0, muzzleHeight = 0;
    std::vector<std::vector<int>> drawnBones;
    int hip = -1, air = -1, aimSwitch = -1, struck = -1, gun = -1;
    int secondGun = -1; // the bone "gun2": the weapon once more, for the far hand
    struct Arm {
        int upper = -1, fore = -1, letsGo = -1;
        float upperLength = 0, foreLength = 0;
    } nearArm, farArm;
    std::vector<int> feet;

    int FindBone(std::string_view bone) const;                        // -1: none
    const Animation* FindAnimation(std::string_view animation) const; // by its other names, too
    // Applies proportions and whatever else has to wait until every line was read.
    void Finish();

private:
    void ApplySizes();
    void PlaceBonesAtPoints();
    void PrepareAnimation(Animation& animation) const;
    void FindRoles();
    Arm FindArm(const std::string& side);
    void MeasureHeight();
};

}
