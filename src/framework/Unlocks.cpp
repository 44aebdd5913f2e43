#include "framework/Unlocks.h"

#include "data/records/Kinds.h"

int GameUtils::GetActOfBoss(BossClass bossClass) {
    switch (bossClass) {
        case BossClass::Destroyer:
        case BossClass::Sheriff:
            return 2;
        case BossClass::TheHeart:
        case BossClass::PyroBat:
            return 3;
        case BossClass::BigSharky:
        case BossClass::PiratesCaptain:
            return 4;
        case BossClass::Demolisher:
        case BossClass::Devastator:
            return 5;
        case BossClass::Gremlin:
        case BossClass::Ymir:
            return 6;
        default:
            return 1;
    }
}
