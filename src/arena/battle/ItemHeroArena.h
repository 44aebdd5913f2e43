#pragma once
#include "engine/ui/UI.h"
#include "shell/cards/AbstractItemUI.h"

class AIHeroPvP;
class HeroControlEventHandler;
class HeroController;
class Star;

// The card of a fighter: who he is, the damage that he has done, and the skill buttons that his bot presses.
class ItemHeroArena : public AbstractItemUI {
    COMPONENT(ItemHeroArena)
public:
    Ref<Object> m_SprDie;
    Ref<HeroController> m_Hero;
    Ref<HeroControlEventHandler> m_HeroEventHandler;

    void SetHero(HeroController* hero);
    void UpdateUI();
    void SetupAI();
    void StartControl(); // not before the buttons have started, which fills them

protected:
    void OnCreate() override;

private:
    void OnHeroDie() { m_SprDie->SetActive(true); }
    void OnDamToHero(AIHeroPvP& bot);

    Ref<Object> levelHolder;
    Ref<Label> txtLevel, txtTotalDam;
    Ref<Image> avatarHeroImg, heroClassImg, avaBg;
    Ref<Star> m_UIStar;
};
