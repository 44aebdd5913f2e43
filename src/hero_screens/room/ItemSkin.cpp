#include "hero_screens/room/ItemSkin.h"

#include "engine/resources/Resources.h"
#include "framework/assets/AssetNames.h"
#include "framework/objects/ObjectUtils.h"

REFLECT_COMPONENT(ItemSkin, Component, FIELDS(m_SkinAvaHolder, m_ImgLock, m_ImgSelected), METHODS(OnClickHeroAva))

static const Object* LoadAvatar(const HeroSkin& skin) {
    if (!AssetNames::IsSafe(skin.m_HeroNameCode) || !AssetNames::IsSafe(skin.m_NameCode)) return nullptr;
    return Resources::LoadTemplate("Prefabs/UI/Items/Skin/Hero/" + skin.m_HeroNameCode + "/Skin_" + skin.m_NameCode);
}

void ItemSkin::SetSkin(const HeroSkin& skin) {
    m_SkinData = skin;
    MyUtils::RemoveAllChildrenObject(*m_SkinAvaHolder);
    if (const Object* avatar = LoadAvatar(skin)) Object::Instantiate(*avatar, m_SkinAvaHolder.Get());
    m_ImgLock->SetActive(!skin.m_IsUnlock);
}

void ItemSkin::OnClickHeroAva() {
    if (m_OnClickSkinAva) m_OnClickSkinAva(m_SkinData);
}
