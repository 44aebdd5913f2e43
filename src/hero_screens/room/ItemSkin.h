#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

// The card of a hero's skin.
// Nothing uses it yet.
class ItemSkin : public Component {
    COMPONENT(ItemSkin)
public:
    std::function<void(const HeroSkin&)> m_OnClickSkinAva;

    void SetSkin(const HeroSkin& skin);
    void SetSelected(bool on) { m_ImgSelected->SetActive(on); }
    void OnClickHeroAva();

private:
    Ref<Object> m_SkinAvaHolder, m_ImgLock, m_ImgSelected;
    HeroSkin m_SkinData;
};
