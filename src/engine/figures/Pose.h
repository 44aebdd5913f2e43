#pragma once
#include "engine/figures/Figure.h"

namespace figures {

// A bone's place in the figure's space.
struct Joint {
    Vec2 at;
    float degrees = 0, scale = 1;
    Vec2 axis{1, 0}; // where the bone's x points, as long as its scale

    void Turn(float toDegrees, float toScale);
    Vec2 Point(Vec2 p) const { return {at.x + p.x * axis.x - p.y * axis.y, at.y + p.x * axis.y + p.y * axis.x}; }
    Affine ToFigure() const { return {axis.x, -axis.y, axis.y, axis.x, at.x, at.y}; }
};

// What the game asks of a figure beyond its animations, in the figure's space.
struct PoseWishes {
    std::optional<Vec2> aimAt;
    float aimAmount = 0;                      // 0: the weapon moves as animated, 1: it points at the target
    std::vector<std::pair<int, Vec2>> placed; // bones that code has put somewhere
    float clock = 0;                          // for what sways by itself
};

// Where all bones are. It follows from the numbers that the animations gave, in this order: the feet stand on the
// ground unless the figure is in the air, the weapon points at its target, and the hands hold on to the weapon.
class Pose {
public:
    // `recoil` is what an added animation turns the weapon by; it comes on top of the aim.
    void Solve(const Figure& figure, std::vector<float> values, float recoil, const PoseWishes& wishes);
    const Joint& operator[](int bone) const { return m_Joints[static_cast<std::size_t>(bone)]; }
    const std::vector<Joint>& Joints() const { return m_Joints; }

private:
    float& Value(int bone, Channel channel) { return m_Values[static_cast<std::size_t>(bone * kChannels + channel)]; }
    void PlaceBones(int first = 0);
    void StandOnGround();
    void Aim(float recoil);
    void PullWeaponWithinReach(const Figure::Arm& arm, Vec2 grip);
    void Reach(const Figure::Arm& arm, int weapon, Vec2 grip);

    const Figure* m_Figure = nullptr;
    const PoseWishes* m_Wishes = nullptr;
    std::vector<float> m_Values;
    std::vector<Joint> m_Joints;
};

}
