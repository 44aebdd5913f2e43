#pragma once
#include "services/remote/MyFirebase.h"

// What the workshop offers when material runs out.
namespace MyFirebase {
inline constexpr IntKey BUY_MATERIAL_AD{"buy_material_ad", 0};
}
