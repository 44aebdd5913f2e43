#pragma once

// The tracks and bones of the heroes' figures that code uses.
constexpr int kBodyTrack = 0;
constexpr int kFirstSkillTrack = 5, kSecondSkillTrack = 6;
constexpr int kHitTrack = 10; // and glances
constexpr int kSkillHitTrack = 11;
constexpr int kFirstLookTrack = 12, kSecondLookTrack = 13; // for what stays to be seen: hits take the two above
constexpr int kWeaponTrack = 15;
constexpr int kRollTrack = 20;
constexpr int kAimTrack = 30;
constexpr int kLastTrack = 32;

constexpr char kBoneFirePoint[] = "fire_point";
constexpr char kBoneGunDirect[] = "gun_direct";
constexpr char kBoneAimRoot[] = "Aim_root";

// Events in their animations.
namespace HeroAnimEvent {
constexpr char Fire[] = "fire";
constexpr char Dame[] = "Dame";
constexpr char FootStep[] = "Foot_step";
}
