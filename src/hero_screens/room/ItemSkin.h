#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

// The card of a hero's skin.
// Nothing uses it yet.
class ItemSkin : public Component {
    COMPONENT(ItemSkin)
public:
    Ref<Object> m_SkinAvaHolder, m_ImgLock, m_ImgSelected;
    std::function<void(const HeroSkin&)> m_OnClickSkinAva;

    void SetSkin(const HeroSkin& skin);
    void SetSelected(bool on) { m_ImgSelected->SetActive(on); }
    void OnClickHeroAva();

private:
    HeroSkin m_SkinData;
};
