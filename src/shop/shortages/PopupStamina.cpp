/*
 * Lists the stamina packs and carries out their purchase. Show fills the hourly gain and the list,
 * and each cell hands its clicks back through two callbacks. Both ways of paying end in
 * RequestStamina, the video way only after AfterVideo runs its callback. The answer leads to
 * ShowBought, which refreshes the money, shows the reward and builds the list again.
 */
#include "shop/shortages/PopupStamina.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ShopOperations.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "data/tuning/StaminaTuning.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/rewards/RewardShower.h"
#include "shop/shortages/ItemStamina.h"

REFLECT_COMPONENT(PopupStamina, PopupBase, FIELDS(gridList, m_PrefabItemStamina, txtGainStamina), METHODS())

void PopupStamina::Show(const Text& location) {
    Show();
    txtGainStamina->SetText("+" + std::to_string(DBHelper::GetConfigInt(Tuning::STAMINA_GAIN_VALUE)) + "/" +
                            LanguageUtils::Caption("hourly"));
    HMGameLog::ShowStaminaPopup(location);
    ReloadList();
}

void PopupStamina::ReloadList() {
    MyUtils::RemoveAllChildrenObject(*gridList);
    for (const auto& pack : DBHelper::GetList<DBStaminaConfig>()) {
        ItemStamina* cell = MyUtils::AddCell(m_PrefabItemStamina, *gridList);
        cell->SetConfig(pack);
        cell->WatchAdAction = std::bind_front(&PopupStamina::WatchAds, this);
        cell->BuyRubyAction = std::bind_front(&PopupStamina::BuyRuby, this);
    }
}

void PopupStamina::WatchAds(const Row<DBStaminaConfig>& pack) {
    // The row is captured by value, because the cell that passed it may have been replaced by the
    // time the video ends.
    AdUtils::AfterVideo(this, "stamina_ad", [this, pack] { RequestStamina(pack); });
}

void PopupStamina::RequestStamina(const Row<DBStaminaConfig>& pack) {
    const auto show = [this, pack](const BuyStaminaResponse& answer) { ShowBought(*pack, answer.data); };
    APIHelper::BuyStamina(pack->staminaId, WhenDone(this, show).Behind("Stamina"));
}

void PopupStamina::ShowBought(const DBStaminaConfig& pack, const BuyStaminaData& bought) {
    Notifications::Post(GameEvent::UPDATE_MONEY);
    BaseRewardData reward;
    // The reward shown is what the backend answered, not what the pack's config promises.
    reward.stamina = bought.stamina_value;
    reward.stamina_type = bought.stamina_type;
    RewardShower(reward).ShowReward(nullptr);
    HMGameLog::BuyStamina(pack.price_unit, {});
    ReloadList();
}
