#pragma once
#include "framework/objects/Event.h"

class AimTargetController;
class HeroAimController;
class HeroController;
class LineController;
class ShootableObjectController;
class ZombieController;

enum class ZombieSortType : std::int32_t { HP, Distance }; // whom to shoot first: the weakest or the nearest

// Whom a hero knows, and whom or where it aims at, by itself or as the player points.
class HeroAim : public Component {
    COMPONENT(HeroAim)
public:
    using Enemies = std::vector<Ref<ZombieController>>;
    using Things = std::vector<Ref<ShootableObjectController>>;

    // ---- orders
    void AddEnemyToList(ZombieController* enemy);
    void RemoveEnemyFromList(ZombieController* enemy);
    void SetShootableObjects(Things all) { m_ListShootableObjectControl = std::move(all); }
    void RemoveShootableObject(ShootableObjectController* object);
    void SwitchZombieSortType();
    void DoStartAim() { DoStartAim(/*isForced*/ false); }
    void DoStartAim(bool isForced); // looks for a target even when it aims already
    void DoEndAim();
    void AimAt(Object* target); // none: far ahead
    void PointNow();            // the figure doesn't wait for the next frame
    void ForgetTarget();
    void UpdateAimAuto(bool checksGround);
    void UpdateAimManual();
    void ShowAimingLine(bool on);
    void FadeInAimingLine(float seconds);
    void HideMarker();

    // ---- questions
    bool AimsByItself() const; // also without controls
    bool IsAiming() const;
    bool HasAim() const;    // somewhere in particular rather than straight ahead
    bool HasTarget() const; // none while the player points
    Vec2 Point() const;     // where bullets go
    Object* CurAimTarget() const { return m_CurAimTarget.Get(); }
    Object& FarAhead() const { return *m_DefaultAimTarget; } // the target for want of another
    Object& AimedAt() const;                                 // the marker while the player points, else the target
    Object* FindAutoTarget(); // what automatic aim would take now, whoever aims; none without one
    const Enemies& ListEnemies() const { return m_ListEnemies; } // that have appeared
    Enemies GetListZombieInRange() const;
    ZombieSortType SortType() const { return m_ZombieSortType; }
    float& DetectRange() { return m_DetectRange; } // skills change it, through RunningSkill::Set

    // ---- for its hero
    void SetHero(HeroController& hero);
    void LoadPrefabs();
    void CalcRangeDetect();
    void Update();
    void UpdateLine(); // it goes on where the barrel points
    void ShowShot();
    void ShowOutOfRange(bool on);

protected:
    void OnDestroy() override;

private:
    struct Found {
        Object* target = nullptr;
        bool isOneTooFar = false; // an enemy on the screen is out of range
    };

    void UpdateListEnemies();
    void UpdateListShootableObj();
    bool KeepsAim();
    Found FindBestTarget(bool checksGround);
    Found FindTarget(bool checksGround);
    Found FindEnemy(bool checksGround);
    bool AimToGround(Vec2 target) const;
    bool CheckAimToGround(Vec2 target, std::uint32_t layers) const;

    HeroController* m_Hero = nullptr;
    float m_DetectRange = 0;
    ZombieSortType m_ZombieSortType = ZombieSortType::Distance;
    Enemies m_ListEnemies;
    Things m_ListShootableObjectControl;
    Ref<Object> m_CurAimTarget;
    Ref<Object> m_DefaultAimTarget;
    Ref<AimTargetController> m_PrefabAimTarget, m_AimTarget; // the marker
    Ref<HeroAimController> m_AimController;
    Ref<LineController> m_AimingLine;
    Ref<Object> m_OutOfRange;
    double m_TimeFindNewEnemy = -1;
};
