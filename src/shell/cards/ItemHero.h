#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "shell/cards/AbstractItemUI.h"
#include "shell/cards/Star.h"
#include "shell/widgets/FillBar.h"

struct DBHeroConfig;

// The card of a hero. Set m_HeroData, then UpdateUI.
class ItemHero : public AbstractItemUI {
    COMPONENT(ItemHero)
public:
    Shared<HeroModel> m_HeroData;
    Ref<Object> m_ImgSelected;
    Ref<Star> m_UIStar;
    std::function<void(const Shared<HeroModel>&)> m_OnClickHeroAva;

    void UpdateUI();
    void UpdateSimpleIcon();                                                   // without lock and shards
    void SetBasicHero(const Row<DBHeroConfig>& config, int level, int evolve); // somebody else's
    void SetRarityColor(int rarity, int level);
    void UpdateNotice(); // something can be done for this hero
    void SetSelected(bool on) { m_ImgSelected->SetActive(on); }
    void OnClickHeroAva();

private:
    void ShowFace(const HeroModel& hero);
    void ShowRank(int level, int evolve);
    void ShowLocked(bool isLocked);

    Ref<Object> m_ImgLock, levelHolder, m_Notice;
    Ref<Image> avatarHeroImg, heroClassImg, avaBorder;
    Ref<FillBar> shardFillBar;
    Ref<Label> txtLevel;
    bool SHOW_STAR = true;
};
