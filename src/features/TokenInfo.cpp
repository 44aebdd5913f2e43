/*
 * Fills the object with one ItemMaterial per token, in the map's order, showing its sprite and
 * count.
 */
#include "features/TokenInfo.h"

#include "engine/resources/Resources.h"
#include "framework/AssetLoaders.h"
#include "framework/ObjectUtils.h"
#include "shell/ItemMaterial.h"

REFLECT_COMPONENT(TokenInfo, Component, FIELDS(), METHODS())

void TokenInfo::ShowTokenInfo(const Map<Text, int>& tokens) {
    // The old items go first, or a second call would add to them; a null map just leaves the
    // object empty.
    MyUtils::RemoveAllChildrenObject(*GetObject());
    for (const auto& [name, count] : tokens)
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Items/ItemMaterial"), GetObject())
            ->GetComponent<ItemMaterial>()
            ->SetCustom(GameUtils::LoadTokenSprite(name), std::to_string(count), Color());
}
