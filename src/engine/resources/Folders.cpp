#include "engine/resources/Resources.h"

namespace Resources {
std::string Folder() { return ASSETS_DIR; }
std::string BuiltFolder() { return BUILT_ASSETS_DIR; }
}
