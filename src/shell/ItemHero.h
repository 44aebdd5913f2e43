#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "shell/FillBar.h"
#include "shell/Star.h"

// The card of a hero. Set m_HeroData, then UpdateUI.
class ItemHero : public Component {
    COMPONENT(ItemHero)
public:
    Shared<HeroModel> m_HeroData;
    Ref<Object> m_ImgLock, m_ImgSelected, levelHolder, noti;
    Ref<Image> avatarHeroImg, heroClassImg, avaBorder;
    Ref<FillBar> shardFillBar;
    Ref<Label> txtLevel;
    Ref<Star> m_UIStar;
    bool SHOW_STAR = true;
    std::function<void(const Shared<HeroModel>&)> m_OnClickHeroAva;

    void UpdateUI();
    void UpdateNotice(); // something can be done for this hero
    void SetSelected(bool on) { m_ImgSelected->SetActive(on); }
    void OnClickHeroAva();
};
