/*
 * Evaluates animation curves, finds bones and animations by name, and finishes a figure once its
 * description is complete. Finish has to run before cyclic curves are read by At, which counts on
 * the extra keys that CloseCycle adds. It must run once only: a second run would scale the joints
 * and shapes again and list the feet twice. The order of its steps matters, as arm lengths and
 * height are taken from joints that are already scaled and placed.
 */
#include "engine/figures/Figure.h"

namespace figures {

// ---- curves

// Repeats the last and first keys beyond the ends, so that At finds neighbours on both sides of every moment. A last
// key at 1 that differs from the first is a turn that adds up, as of a wheel.
void Curve::CloseCycle() {
    const bool isClosed = keys.size() > 1 && keys.back().at > 0.999f;
    const float gain = isClosed ? keys.back().value - keys.front().value : 0;
    if (isClosed) keys.pop_back();
    // Needs at least one key, as the loop divides by this count.
    const int count = static_cast<int>(keys.size());
    std::vector<Key> repeated;
    for (int i = -2; i < count + 2; i++) {
        // Integer division rounds towards zero, so negative indices need their own formula to land
        // in round -1 or -2.
        const int round = i < 0 ? (i + 1) / count - 1 : i / count;
        const Key& key = keys[static_cast<std::size_t>(i - round * count)];
        // Keys 0:0, 0.5:180, 1:360 lose the last one and gain 360 a round. They become -1:-360,
        // -0.5:-180, 0:0, 0.5:180, 1:360, 1.5:540, and the wheel turns on evenly.
        repeated.push_back({key.at + round, key.value + gain * round});
    }
    keys = std::move(repeated);
}

static float Smooth(const Curve::Key& a, const Curve::Key& b, float at) {
    const float t = (at - a.at) / (b.at - a.at);
    // Eases in and out, so the movement rests at each key: a quarter of the way in time gives 0.16
    // of the way in value.
    return Lerp(a.value, b.value, t * t * (3 - 2 * t));
}

// Through a and b with the slopes that their neighbours give.
static float Flow(const Curve::Key* a, float at) {
    const Curve::Key &before = a[-1], &b = a[1], &after = a[2];
    const float span = b.at - a->at, t = (at - a->at) / span, t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time; the span converts them to t, which runs from 0 to 1 between the
    // two keys.
    const float slopeA = (b.value - before.value) / (b.at - before.at) * span;
    const float slopeB = (after.value - a->value) / (after.at - a->at) * span;
    return (2 * t3 - 3 * t2 + 1) * a->value + (t3 - 2 * t2 + t) * slopeA + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * slopeB;
}

float Curve::At(float fraction, bool isCyclic) const {
    if (isCyclic) {
        // A twin's phase of 0.5 runs half a round ahead: 0.75 becomes 1.25 and wraps to 0.25.
        const float at = fraction + phase >= 1 ? fraction + phase - 1 : fraction + phase;
        // Starts at the second key and stops two before the end, because Flow reads one key before
        // and two after this one.
        const Key* key = &keys[1];
        while (key[1].at <= at && key + 3 <= &keys.back()) key++;
        return Flow(key, at);
    }
    // Outside its keys a curve holds its end values. These two returns also guarantee that the
    // search below stops inside the list and has a key before it.
    if (fraction <= keys.front().at) return keys.front().value;
    if (fraction >= keys.back().at) return keys.back().value;
    const Key* next = keys.data();
    while (next->at <= fraction) next++;
    return Smooth(next[-1], *next, fraction);
}

bool Animation::Moves(int channel) const {
    return std::any_of(curves.begin(), curves.end(), [&](const Curve& c) { return c.channel == channel; });
}

// ---- looking up

int Figure::FindBone(std::string_view bone) const {
    for (std::size_t i = 0; i < bones.size(); i++)
        if (bones[i].name == bone) return static_cast<int>(i);
    return -1;
}

const Animation* Figure::FindAnimation(std::string_view animation) const {
    for (int i = 0; i < 8; i++) { // a name of a name; a circle of them ends here
        // A real animation goes before another name that is spelled the same.
        if (const auto found = animations.find(animation); found != animations.end()) return &found->second;
        const auto other = sameAs.find(animation);
        if (other == sameAs.end()) return nullptr;
        animation = other->second;
    }
    return nullptr;
}

// ---- finishing

void Figure::Finish() {
    // Sizes come before points: a bone placed at a point takes it as it is, not scaled by its
    // parent.
    ApplySizes();
    PlaceBonesAtPoints();
    for (auto& [unused, animation] : animations) PrepareAnimation(animation);
    FindRoles();
    MeasureHeight();
}

void Figure::ApplySizes() {
    for (Bone& bone : bones) {
        // The joint stretches with the parent's size, the shapes with the bone's own. A size isn't
        // handed on to grandchildren.
        if (bone.parent >= 0) bone.joint = bone.joint * bones[bone.parent].size;
        for (Shape& shape : bone.shapes) shape.Stretch(bone.size);
    }
}

void Figure::PlaceBonesAtPoints() {
    for (Bone& bone : bones)
        if (const auto point = points.find(bone.atPoint); point != points.end()) bone.joint = point->second;
}

void Figure::PrepareAnimation(Animation& animation) const {
    if (!animation.isCyclic) return;
    // Counted beforehand, because the loop appends curves for the twins, and those are closed
    // already.
    const std::size_t count = animation.curves.size();
    for (std::size_t i = 0; i < count; i++) {
        animation.curves[i].CloseCycle();
        if (!animation.alternatesSides) continue;
        Curve other = animation.curves[i];
        const int twin = bones[other.channel / kChannels].twin;
        if (twin < 0) continue;
        // Same channel on the other bone: 14 is bone 3 and y, so with twin 5 it becomes 5 * 4 + 2
        // = 22.
        other.channel = twin * kChannels + other.channel % kChannels;
        other.phase = 0.5f;
        // A limb that has its own curve for this channel keeps it.
        if (!animation.Moves(other.channel)) animation.curves.push_back(std::move(other));
    }
}

// The bones that the pose solver treats in a special way, by their names.
void Figure::FindRoles() {
    hip = FindBone("hip");
    air = FindBone("air");
    aimSwitch = FindBone("aim");
    struck = FindBone("struck");
    gun = FindBone("gun");
    secondGun = FindBone("gun2");
    for (const char* foot : {"foot1", "foot2"})
        if (const int bone = FindBone(foot); bone >= 0) feet.push_back(bone);
    // A point that isn't there is created at zero by the square brackets, so its height is 0.
    soleHeight = points["sole"].y;
    muzzleHeight = points["muzzle"].y;
    nearArm = FindArm("1");
    farArm = FindArm("2");
    // Holding a weapon takes both arms complete; FindArm gives -1 for an arm that lacks one of its
    // three bones.
    isArmed = isArmed && nearArm.upper >= 0 && farArm.upper >= 0;
    for (const auto& group : drawOrder) {
        drawnBones.emplace_back();
        // Unknown bones are left out, but their group stays, even if empty, so the groups match
        // drawOrder one to one.
        for (const std::string& bone : group)
            if (const int index = FindBone(bone); index >= 0) drawnBones.back().push_back(index);
    }
}

Figure::Arm Figure::FindArm(const std::string& side) {
    const Arm arm{FindBone("arm" + side), FindBone("fore" + side), FindBone("free" + side)};
    if (arm.upper < 0 || arm.fore < 0 || arm.letsGo < 0) return {};
    const Bone& fore = bones[arm.fore];
    // Limbs hang down, so joints have negative y and the signs turn: a fore joint at -30 makes an
    // upper arm of 30, a hand at -25 with a size of 1.2 a forearm of 30.
    return {arm.upper, arm.fore, arm.letsGo, -fore.joint.y, -points["hand"].y * fore.size.y};
}

void Figure::MeasureHeight() {
    std::vector<float> joints;
    for (const Bone& bone : bones) {
        // Adds up joint heights without any turns, in the pose as built. Parents stand earlier in
        // the list, so theirs is known; hidden bones are entered too, for their children, but
        // their shapes don't count.
        joints.push_back(bone.joint.y + (bone.parent < 0 ? 0 : joints[bone.parent]));
        if (bone.isHidden) continue;
        for (const Shape& shape : bone.shapes) height = std::max(height, joints.back() + shape.Bounds().Top());
    }
}

}
