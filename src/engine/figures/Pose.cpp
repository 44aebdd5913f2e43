/*
 * Computes where a figure's bones are from their animated values. Each step reads the joints,
 * changes m_Values and calls PlaceBones, so the next step sees the outcome; the joints are never
 * corrected directly. Solve fixes the order: ground, aim, then hands, since each of these moves
 * what the later ones measure from.
 */
#include "engine/figures/Pose.h"

namespace figures {

constexpr float kSwaySpeed = 3.1f;
constexpr float kStraightest = 0.01f; // an arm is never quite stretched: its elbow would flip

// The axis is derived from the other two, so they have to be changed together through here.
void Joint::Turn(float toDegrees, float toScale) {
    degrees = toDegrees;
    scale = toScale;
    axis = Vec2::FromAngle(degrees) * scale;
}

void Pose::Solve(const Figure& figure, std::vector<float> values, float recoil, const PoseWishes& wishes) {
    m_Figure = &figure;
    // Kept as a pointer for the helpers, which use it while Solve runs; the values need kChannels
    // numbers for each bone.
    m_Wishes = &wishes;
    m_Values = std::move(values);
    m_Joints.resize(figure.bones.size());
    PlaceBones();
    StandOnGround();
    Aim(recoil);
    if (!figure.isArmed) return;
    if (const auto grip = figure.points.find("grip"); grip != figure.points.end()) {
        // The weapon has to come near first: Reach turns the arm but can't lengthen it.
        PullWeaponWithinReach(figure.nearArm, grip->second);
        Reach(figure.nearArm, figure.gun, grip->second);
        // With a second gun the far hand takes that one's grip and leaves the `fore` point alone.
        if (figure.secondGun >= 0) return Reach(figure.farArm, figure.secondGun, grip->second);
    }
    if (const auto fore = figure.points.find("fore"); fore != figure.points.end())
        Reach(figure.farArm, figure.gun, fore->second);
}

// Parents have to stand before their children in the list, as each bone builds on its parent's
// finished joint. Bones before `first` keep their places.
void Pose::PlaceBones(int first) {
    static const Joint kGround;
    for (int i = first; i < static_cast<int>(m_Joints.size()); i++) {
        const Bone& bone = m_Figure->bones[static_cast<std::size_t>(i)];
        const Joint& parent = bone.parent < 0 ? kGround : (*this)[bone.parent];
        // The bone's index shifts the phase, so that neighbours don't sway in step.
        const float sway = bone.sway == 0 ? 0 : bone.sway * std::sin(m_Wishes->clock * kSwaySpeed + i);
        Joint& joint = m_Joints[static_cast<std::size_t>(i)];
        joint.at = parent.Point(bone.joint + Vec2{Value(i, kX), Value(i, kY)});
        // `level` takes away part of the whole turn: parent 40, own 20 and level 0.5 give 30
        // degrees; level 1 keeps the bone at 0 however its parent turns.
        joint.Turn((parent.degrees + Value(i, kTurn) + sway) * (1 - bone.level), parent.scale * (1 + Value(i, kGrow)));
        // Set places replace the computed one, and children that come later follow them.
        for (const auto& [placed, place] : m_Wishes->placed)
            if (placed == i) joint.at = place;
        if (i == m_Figure->aim.target && m_Wishes->aimAt) joint.at = *m_Wishes->aimAt;
    }
}

void Pose::StandOnGround() {
    if (m_Figure->air < 0 || m_Figure->feet.empty()) return;
    // The air bone's turn serves as a number here: 0 puts the feet fully on the ground, 1 leaves
    // them as animated. With the lowest sole at 0.2 and a value of 0.5, the hip sinks by 0.1.
    const float amount = 1 - Value(m_Figure->air, kTurn);
    if (amount <= 0) return;
    float lowest = 1e9f;
    for (const int foot : m_Figure->feet)
        lowest = std::min(lowest, (*this)[foot].at.y + m_Figure->soleHeight * (*this)[foot].scale);
    Value(m_Figure->hip, kY) -= lowest * amount;
    PlaceBones(m_Figure->hip);
}

void Pose::Aim(float recoil) {
    const AimConstraint& aim = m_Figure->aim;
    if (aim.bone < 0 || m_Wishes->aimAmount <= 0) return;
    const Joint& weapon = (*this)[aim.bone];
    const Vec2 toTarget = (*this)[aim.target].at - weapon.at;
    // The barrel lies beside the weapon's joint; its line, not the joint's, goes through the target.
    const float beside = m_Figure->muzzleHeight * weapon.scale, distance = toTarget.Length();
    // A barrel 0.5 beside the joint and a target 1 away need 30 degrees less. A target nearer than
    // the barrel's offset has no such angle, so it gets no correction.
    const float correction = distance > std::abs(beside) ? std::asin(beside / distance) / kDegToRad : 0;
    const float angle = std::clamp(toTarget.Angle() - correction, aim.lowest, aim.highest);
    // Recoil is added after the clamp, so it may carry the weapon past the aim's limits.
    const float turn = angle - weapon.degrees + recoil;
    Value(aim.bone, kTurn) += turn * m_Wishes->aimAmount;
    if (aim.follower >= 0) Value(aim.follower, kTurn) += angle * aim.share * m_Wishes->aimAmount;
    PlaceBones();
}

void Pose::PullWeaponWithinReach(const Figure::Arm& arm, Vec2 grip) {
    const float firmly = 1 - Clamp01(Value(arm.letsGo, kTurn));
    const Joint& shoulder = (*this)[arm.upper];
    const Vec2 toGrip = (*this)[m_Figure->gun].Point(grip) - shoulder.at;
    const float distance = toGrip.Length();
    // Arm bones of 3 and 3 with a grip 7 away lack 1.01; the extra 0.01 keeps the elbow bent.
    const float missing = distance - (arm.upperLength + arm.foreLength) * shoulder.scale + kStraightest;
    if (missing <= 0 || firmly <= 0) return;
    const Joint& parent = (*this)[m_Figure->bones[static_cast<std::size_t>(m_Figure->gun)].parent];
    // The gun's values count in its parent's space, so the pull is turned back and unscaled before
    // it is added.
    const Vec2 pull = (toGrip * (-missing / distance * firmly)).Rotated(-parent.degrees) / parent.scale;
    Value(m_Figure->gun, kX) += pull.x;
    Value(m_Figure->gun, kY) += pull.y;
    PlaceBones(m_Figure->gun);
}

// Two bones to one point: the triangle of the arm's lengths and the distance gives both angles.
void Pose::Reach(const Figure::Arm& arm, int weapon, Vec2 grip) {
    const float firmly = 1 - Clamp01(Value(arm.letsGo, kTurn));
    if (firmly <= 0) return;
    const Joint shoulder = (*this)[arm.upper], elbow = (*this)[arm.fore];
    const float upper = arm.upperLength * shoulder.scale, fore = arm.foreLength * shoulder.scale;
    const Vec2 toGrip = (*this)[weapon].Point(grip) - shoulder.at;
    // Keeps a real triangle: with lengths 3 and 2 the distance stays between 1.01 and 4.99.
    const float distance =
        std::clamp(toGrip.Length(), std::abs(upper - fore) + kStraightest, upper + fore - kStraightest);
    // The angle between sides a and b by the law of cosines; sides 3 and 4 opposite 5 give 90.
    const auto corner = [](float a, float b, float opposite) {
        return std::acos(std::clamp((a * a + b * b - opposite * opposite) / (2 * a * b), -1.0f, 1.0f)) / kDegToRad;
    };
    // With lengths 3 and 4 and a grip 5 away at 0 degrees, the upper arm gets 0 - 53 + 90 = 37 and
    // the forearm 37 + 180 - 90 = 127.
    const float upperAngle = toGrip.Angle() - corner(upper, distance, fore) + 90; // limbs hang down at 0 degrees
    const float foreAngle = upperAngle + 180 - corner(upper, fore, distance);
    const float upperTurn = DeltaAngle(shoulder.degrees, upperAngle) * firmly;
    const float foreTurn = DeltaAngle(elbow.degrees, foreAngle) * firmly;
    Value(arm.upper, kTurn) += upperTurn;
    // The forearm already turns along with the upper arm, so just the difference is added: 20 and
    // 50 leave 30.
    Value(arm.fore, kTurn) += foreTurn - upperTurn;
    PlaceBones(arm.upper);
}

}
