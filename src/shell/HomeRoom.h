#pragma once

// The rooms of the base, by their number in the configuration.
enum class HomeRoom { Chest = 1, Equipment, Inventory, Craft, DailyMission, Assignment, Smelter, Pvp };
