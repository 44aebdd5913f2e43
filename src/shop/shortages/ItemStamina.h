#pragma once
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"

class IconStamina;

// One stamina pack, for rubies or for a video.
class ItemStamina : public Component {
    COMPONENT(ItemStamina)
public:
    using Action = std::function<void(const Row<DBStaminaConfig>&)>;

    Ref<Label> txtAvail, txtAd;
    Ref<Button> btnAd;
    List<Ref<Button>> listButtons; // named like the units of price
    Action WatchAdAction, BuyRubyAction;

    void SetConfig(const Row<DBStaminaConfig>& pack);

private:
    bool ShowWhatIsLeft(); // whether the pack can be had
    void ShowButton(const List<Text>& names);
    void SetInteract(bool isUsable);
    void UpdateTime();
    void ClickAds();
    void ClickRuby();

    Ref<IconStamina> iconStamina;
    Ref<Image> m_ImgPack;
    Ref<Label> txtRuby;
    Row<DBStaminaConfig> staminaConfig;
};
