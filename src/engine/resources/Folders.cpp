#include "engine/resources/Resources.h"

// As the build gives them, in full: the game may be started from anywhere.
namespace Resources {
std::string Folder() { return ASSETS_DIR; }
std::string BuiltFolder() { return BUILT_ASSETS_DIR; }
}
