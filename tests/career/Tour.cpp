#include "career/Tour.h"

namespace {

void SeeTheInventory(Career& player) { player.GoInto("INVENTORY", "SceneInventory"); }

}

const std::vector<Stop> kTour{
    {"the inventory", 2, SeeTheInventory},
};
