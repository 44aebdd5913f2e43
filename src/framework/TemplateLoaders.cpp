#include "framework/TemplateLoaders.h"

#include "engine/resources/Resources.h"

Object* GameUtils::LoadPrefabUI(std::string_view /*name*/, std::string_view path) {
    return Resources::LoadTemplate(path);
}
