#include "features/events/TokenInfo.h"

#include "engine/resources/Resources.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "shell/cards/ItemMaterial.h"

REFLECT_COMPONENT(TokenInfo, Component, FIELDS(), METHODS())

void TokenInfo::ShowTokenInfo(const Map<Text, int>& tokens) {
    MyUtils::RemoveAllChildrenObject(*GetObject());
    for (const auto& [name, count] : tokens)
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Items/ItemMaterial"), GetObject())
            ->GetComponent<ItemMaterial>()
            ->SetCustom(GameUtils::LoadTokenSprite(name), std::to_string(count), Color());
}
