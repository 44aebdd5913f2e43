/*
 * Leads one well-equipped player through fights, hub, home and hero room, once for each pair of
 * window and language, and has an Inspector look for complaints at each stop. Look is the step the
 * walk methods share: it waits, expects no complaints and takes a numbered picture. The methods
 * run in a fixed order in one test, because they hand on the save and sometimes the open screen:
 * the hub part starts where the first mission ended. One Inspector serves the whole walk, so at
 * the end it can tell what was not seen. A second test gives an Inspector broken screens and
 * expects one matching complaint for each.
 */
#include "backend/api/APIHelper.h"
#include "backend/api/ErrorMgr.h"
#include "bosses/kit/BossIntro.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/facade/Ranks.h"
#include "data/facade/Rows.h"
#include "data/state/GameDataManager.h"
#include "engine/draw/Screen.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/dialogs/MyPopup.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/PopupUpdate.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/HeroRoom.h"
#include "hero_screens/inventory/PopupInventoryItem.h"
#include "hero_screens/items/PopupReplaceItem.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hero_screens/preparation/PopupGetBonusWeapon.h"
#include "hero_screens/room/PopupUnlockHero.h"
#include "hero_screens/room/SceneEquipment.h"
#include "heroes/run/InGameManager.h"
#include "hub/results/PopupSaveMe.h"
#include "ingame/mission/GuideText.h"
#include "ingame/tutorial/PopupTutorialMask.h"
#include "ingame/tutorial/PopupTutorialMask2.h"
#include "services/ads/PopupAd.h"
#include "services/ads/PopupInterRewards.h"
#include "shell/Menus.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/dialogs/PopupHeroBusy.h"
#include "shell/dialogs/PopupRate.h"
#include "shell/header/UIHeader.h"
#include "shell/startup/PopupTerm.h"
#include "support/Inspector.h"
#include "support/MissionPlayer.h"
#include "support/TakePicture.h"

namespace {

using LanguageUtils::GetLocalizeShort;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using Window = std::pair<int, int>;
using Device = std::tuple<Window, std::string>; // and its language

// The width alone stands for the window, as in "1136_en", so two windows of equal width would get
// the same name. The underscore matters too: GoogleTest accepts only letters, digits and
// underscores in a parameter name.
std::string NameOf(const Device& device) {
    return std::to_string(std::get<Window>(device).first) + "_" + std::get<std::string>(device);
}

// A player with the longest texts there are: a whole set, the best items, every cost at once.
class ScreenWalk : public HeroRoom, public testing::WithParamInterface<Device> {
protected:
    ScreenWalk() {
        // Window and language are set before the walk loads its first scene, so the screens are
        // laid out with them from the start. The fixed seed makes the random rolls repeat from run
        // to run.
        const auto& [window, language] = GetParam();
        Screen::SetHeadlessSize({static_cast<float>(window.first), static_cast<float>(window.second)});
        GamePlayerPrefs::SaveLocalize(language);
        Random::Seed(1);
        save->gold = 987654;
        save->ruby = 12345;
        save->stamina = DBStamina{DBStamina::kRegenerates, 100, Time::UtcNow()};
        DBHelper::SaveGameData(save);
        Grow(9, 3);
        OwnShards(kHank, 160);
        Wear(*hank, GearType::Weapon, OwnWeapon(kIronChoir, 9));
        OwnWeapon(kFieldHand);
        m_SpareWeapon = OwnWeapon(kSunBreaker, 9);
        // Each slot gets another rarity and level: slot 1 has rarity 0 and level 1, slot 3 has
        // rarity 2 and level 5, slot 5 has rarity 4 and level 9.
        for (int i = 1; i <= 5; i++)
            Wear(*hank, GearType(i), OwnGear(Gear(HeroClass::Assault, GearType(i), ItemRarity(i - 1)), 2 * i - 1));
        m_SpareGear = OwnGear(Gear(HeroClass::Merc, GearType::Armor, ItemRarity::Legendary), 9);
    }

    static void Wait(double seconds) { World::Get().Run(seconds); }
    // Complaints are expected, not asserted, so one bad screen doesn't end the walk and its
    // picture is still taken. The message and the picture carry the same step number, which goes
    // up only after both have used it. Pass 0 for after when the thing is already on the screen.
    void Look(const std::string& screen, double after = 2) {
        Wait(after);
        EXPECT_THAT(m_Inspector.Complaints(screen), IsEmpty()) << "step " << m_Steps << ": " << screen;
        TakePicture(NameOf(GetParam()) + "-" + std::to_string(m_Steps++) + "-" + screen);
    }
    // The screen may be the one already shown, when the button only changes what is on it.
    void Open(std::string_view button, const std::string& screen) {
        Finger::Click(button);
        Look(screen);
    }
    // Goes to a scene without a button. The scene to load and the name to inspect can differ, as
    // with "Home" and "SceneHome".
    void Visit(const char* scene, const std::string& screen, double after = 2) {
        SceneConfig::LoadScene(scene, /*showLoading*/ false);
        Look(screen, after);
    }
    // For a dialog that nothing follows.
    void Glance(const std::string& dialog, double after = 2) {
        // Removes the dialog in code, so it needs no close button. If the dialog never came up
        // there is nothing to remove, and the walk goes on. The short wait lets it go before the
        // next one is shown.
        Look(dialog, after);
        if (Object* shown = Inspector::Find(dialog)) shown->GetComponent<PopupBase>()->RemovePopup();
        Wait(0.1);
    }
    // Looks the English words up in the current language, so the same call presses the right
    // button in each of them.
    static void PressWords(const char* english) { Press(LanguageUtils::GetLocalizeString(english, english)); }

    void ThroughTheFirstMission();
    void ThroughALostMission();
    void ThroughTheHub();
    void ThroughTheHome();
    void ThroughTheHeroRoom();
    void PastWhatNoButtonOpens();
    void PastTheWaitingScreens();

    Inspector m_Inspector;

private:
    // Owned but worn by nobody, for the dialogs that PastWhatNoButtonOpens shows about a single
    // item.
    Text m_SpareWeapon, m_SpareGear;
    int m_Steps = 0;
};

void ScreenWalk::ThroughTheFirstMission() {
    Visit("StoryMode", "SceneStoryMode", 4);
    // These parts belong to the scene just loaded, so they are inspected without another wait.
    for (const char* part : {"InGameTutorialController", "HeroControlEventHandler", "BloodScreen"}) Look(part, 0);
    MissionPlayer(*Object::FindOfType<SceneStoryMode>()).Play(200);
    Look("UIMissionComplete", 8);
    Open("btnContinue", "PopupChestOpen");
    PressWords("OK");
    Look("CountFXManager", 0);
    Look("PopupTutorialDialog");
    Press("btnNext");
}

void ScreenWalk::ThroughTheHub() {
    Look("SceneMission");
    // At this point chapter 4 is expected to answer with a small info dialog. The loop at the end
    // of this method presses the same button after act 1 is completed, and then expects the
    // mission screen.
    Open("BtnChapter4", "PopupSmallInfo");
    PressWords("OK");
    Open("actRewards", "PopupActReward");
    Press("Close");
    for (const char* section : {"challenge", "survival", "strike", "campaign"})
        Open(section + std::string("MapSection"), "SceneMission");
    // Mission 1 was played for real; 2 to 6 are completed through the API to save the time of five
    // fights. The scene is then loaded again, so that it is built from the new progress.
    for (int number = 2; number <= 6; number++)
        APIHelper::CompleteMission(DBHelper::GetMissionConfigByActAndNum(1, number)->missionId, "normal", true, true,
                                   true);
    Wait(3);
    Visit("SceneMission", "SceneMission");
    Open("normal", "SceneMission");
    // The same button that showed PopupActReward before now opens the chest. Each OK brings up the
    // next dialog, so chest, level and hero have to be dealt with in this order.
    Open("actRewards", "PopupChestOpen");
    PressWords("OK");
    Look("PopupPlayerLevelUp");
    PressWords("OK");
    Look("PopupUnlockHero2");
    PressWords("OK");
    for (int number = 1; number <= 6; number++) Open("BtnChapter" + std::to_string(number), "SceneMission");
}

void ScreenWalk::ThroughALostMission() {
    GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, 6));
    // A static flag, which has to be set before the scene loads and keeps its value afterwards.
    // ThroughTheHeroRoom sets it back to false.
    SceneEquipment::SHOW_MISSION = true;
    Visit("SceneEquipment", "SceneEquipment");
    // The constructor dressed only hank, so starting with Mia is expected to bring up the power
    // warning, and PLAY NOW goes on in spite of it.
    Select(kMia);
    Open("btnStart", "PopupPowerRequire");
    PressWords("PLAY NOW");
    Look("SceneStoryMode", 3);
    // The text stays for one second, so it is inspected after half of that.
    GuideText::getInstance()->showGuideText(InGameTutorialController::GetTutString("tut_skill_2"), /*duration*/ 1);
    Look("GuideText", 0.5);
    BossIntro::getInstance()->ShowIntroBoss(*GameDataManager::GetEnemyData("Mantys"), [] {});
    Look("BossIntro");
    // Polls for at most 50 x 0.1 = 5 seconds, as the fight display comes up only some time after
    // the intro. If it never does, the loop still ends and the walk goes on to the next Look.
    for (int i = 0; i < 50 && !Inspector::Find("UIFight"); i++) Wait(0.1);
    Look("UIFight", 0.5);
    Wait(3);
    Open("btnPause", "PopupSettings");
    Press("Close");
    Wait(3);
    const auto scene = Object::FindOfType<SceneStoryMode>();
    // One blow far beyond what the hero can survive leads to the revive dialog without waiting for
    // enemies. The hit gets a fresh instance ID, as a hit of its own.
    scene->m_Hero->DoHitted({.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    Look("PopupRevive", 4);
    PressWords("GIVE UP");
    Look("UIGameOver");
    Press("m_BtnHome");
}

void ScreenWalk::ThroughTheHome() {
    Visit("Home", "SceneHome");
    Look("UIHeader", 0);
    Finger::Click("btnShop");
    // Inspected early, since a toast soon goes away by itself.
    Look("Toast", 0.4);
    Open("btnRoomequipmentUpgrade", "SceneHome");
    Open("btnSetting", "PopupSettings");
    // Clicked without Open, because Glance does the looking. The settings dialog stays beneath
    // both of these dialogs until Close is pressed.
    Finger::Click("m_BtnLocalize");
    Glance("PopupLanguage");
    Finger::Click("m_BtnFeedback");
    Glance("PopupFeedback");
    Press("Close");
    Open("room3", "SceneNotBuilt");
    Look("PopupMessage", 0);
    Press(GetLocalizeShort("button_back"));
    Open("room1", "SceneChest");
    Finger::Click("btnOpenOne");
    Look("PopupChestOpen", 5);
    PressWords("OK");
}

void ScreenWalk::ThroughTheHeroRoom() {
    SceneEquipment::SHOW_MISSION = false;
    Visit("SceneEquipment", "SceneEquipment");
    Select(kHank);
    // The first row spells out std::pair because the type of the list is deduced from it; the
    // second row is then converted to that type.
    for (const auto& [slot, item] : {std::pair{"slotWeapon", "itemWeapon"}, {"btnSlotGearArmor", "itemGear"}}) {
        Open(slot, "PopupSlotItem");
        Open("btnReplace", "PopupItemList");
        Open(item, "PopupReplaceItem");
        Press("Close");
    }
    Open("slotWeapon", "PopupSlotItem");
    // Still the weapon put on in the constructor: opening the replace dialog and closing it must
    // not have swapped anything. The expected name is localized, so the check holds in both
    // languages.
    EXPECT_EQ(Finger::TextOf("txtItemName"), GetLocalizeShort("Iron Choir"));
    Press("Close");
    Open("IconSkill", "PopupSkillDetail");
    EXPECT_EQ(Finger::TextOf("m_SkillName"), GetLocalizeShort("Grenade"));
    Press("Close");
    for (const auto& [button, dialog] : {std::pair{"btnGetShard", "PopupGetShard"},
                                         {"iconPassiveSkill", "PopupImageInfo"},
                                         {"btnLevelInfo", "PopupLevelInfo"}}) {
        Open(button, dialog);
        Press("Close");
    }
    Open("setItem", "PopupHelpHeroRoom");
    // Opened from the set item, the help starts on its second page, not on the first.
    EXPECT_EQ(Finger::TextOf("pageText"), "2/3");
    Open("btnNext", "PopupHelpHeroRoom");
    Open("btnNext", "PopupHelpHeroRoom");
    Press("Close");
    Open("btnInfoTab", "SceneEquipment");
    Open("btnUpgrade", "PopupUnlockHero2");
    PressWords("OK");
    Finger::Click("btnAutoEquip");
    Look("PopupPowerUp", 0.8);
    Wait(3);
    // Goes through every configured hero, not only the player's own, so that each one's texts are
    // inspected on this screen. Each hero takes a step number.
    for (const auto& hero : DBHelper::GetList<DBHeroConfig>()) {
        Select(Hero(hero->id));
        Look("SceneEquipment", 0);
    }
}

void ScreenWalk::PastWhatNoButtonOpens() {
    // Takes any arguments, so this one lambda fits callbacks of different signatures.
    const auto nothing = [](auto&&...) {};
    // The dialogs below are shown over Home, which also has the btnShop that both tutorial masks
    // point at.
    Visit("Home", "SceneHome");
    PopupReplaceItem::getInstance()->Show(DBHelper::GetListUnlockedHero(), GearType::Armor, m_SpareGear);
    Glance("PopupReplaceItem");
    PopupInventoryItem::getInstance()->Show(GearType::Weapon, m_SpareWeapon, nothing);
    Glance("PopupInventoryItem");
    PopupUnlockHero::getInstance()->Show("unlock_hero", nothing, DBHelper::GetListPlayerHeros());
    Glance("PopupUnlockHero");
    PopupEquipWeapon::Open(m_SpareWeapon, hank->uid, /*force*/ false, nothing);
    Glance("PopupEquipWeapon");
    PopupGetBonusWeapon::getInstance()->Show({.weapon_id = kSunBreaker, .level = 9}, nothing);
    Glance("PopupGetBonusWeapon", 5);
    // The same dialog is shown again for each medal, since the texts differ and any of them could
    // be the one that doesn't fit.
    for (const PlayerMedalModel& medal : DBHelper::GetPlayerMedalModels()) {
        PopupMedalInfo::getInstance()->Show(medal);
        Glance("PopupMedalInfo", 0.5);
    }
    PopupHeroBusy::getInstance()->Show(PopupHeroBusy::kOnAssignment, PopupHeroBusy::kCrafting);
    Glance("PopupHeroBusy");
    PopupRate::getInstance()->ShowRate(nothing);
    Glance("PopupRate");
    PopupTerm::getInstance()->Show();
    Glance("PopupTerm");
    PopupSaveMe::getInstance()->Show(nothing, nothing, nothing, /*timeCount*/ 10);
    Glance("PopupSaveMe");
    PopupAd::getInstance()->ShowAd(/*isVideo*/ true);
    Glance("PopupAd", 1);
    PopupInterRewards::getInstance()->ShowReward("home", nothing);
    Glance("PopupInterRewards");

    const Text message = GetLocalizeShort("download_resource_fail"), retry = GetLocalizeShort("retry");
    ErrorMgr::ShowWithRetry(nullptr, nothing, nothing);
    Glance("PopupError");
    PopupUpdate::Show2Btns(message, retry, nothing, retry, nothing);
    Glance("PopupUpdate");
    MyPopup::getInstance()->ShowPopupMsg(GetLocalizeShort("notice"), message, retry, nothing, retry, nothing);
    // Uses Look and the popup's own HidePopup, where Glance would remove it through its PopupBase.
    Look("MyPopup");
    MyPopup::getInstance()->HidePopup();
    // The mask appears after a delay, hence the six seconds.
    PopupTutorialMask::getInstance()->ShowDelay("btnShop", /*canSkip*/ true);
    Glance("PopupTutorialMask", 6);
    PopupTutorialMask2::getInstance()->ShowDelay("btnShop", /*canSkip*/ true, message);
    Glance("PopupTutorialMask2", 6);
}

void ScreenWalk::PastTheWaitingScreens() {
    PopupLoading::Show(GetLocalizeShort("check_resource"));
    Look("PopupLoading");
    PopupLoading::Hide();
    UIHeader::ForceHide(); // no menu leads to the range
    SceneConfig::LoadSceneWithLoadingScreen("TestRange", /*disableAds*/ true);
    // Two looks at one load: the first at 0.1 seconds, while the loading screen is still up, the
    // second once the range has replaced it.
    Look("ScreenLoading", 0.1);
    Look("TestRange", 3);
    AssetBundleManager* downloads = AssetBundleManager::getInstance();
    // The panel is switched on by hand, as nothing is being downloaded, and off again so that it
    // doesn't cover the scenes that follow.
    downloads->m_PanelUI->SetActive(true);
    Look("AssetBundleManager", 0.1);
    downloads->m_PanelUI->SetActive(false);
    // This scene moves on by itself, so it is inspected almost at once. The wait afterwards lets
    // it finish before the splash scene is loaded.
    Visit("SceneCheckAssets", "SceneCheckAssets", 0.05);
    Wait(3);
    Visit("SplashScreen", "SceneSplash", 0.05);
}

TEST_P(ScreenWalk, EveryScreenAndDialogCanBeReadAndUsed) {
    ThroughTheFirstMission();
    ThroughTheHub();
    ThroughALostMission();
    ThroughTheHome();
    ThroughTheHeroRoom();
    PastWhatNoButtonOpens();
    PastTheWaitingScreens();
    // Has to come last, after all the walks have used the same inspector. A screen or dialog that
    // none of them visits fails here by name.
    EXPECT_THAT(m_Inspector.NotSeen(), IsEmpty()) << "add them to this walk";
}
// Three windows times two languages make six runs, such as "1600_vn".
INSTANTIATE_TEST_SUITE_P(Devices, ScreenWalk,
                         testing::Combine(testing::Values(Window{1136, 640}, Window{1280, 720}, Window{1600, 720}),
                                          testing::Values("en", "vn")),
                         [](const auto& run) { return NameOf(run.param); });

using TheInspector = Menus;

TEST_F(TheInspector, FindsEachKindOfFault) {
    // Each layout has a single fault. In the last one, A reaches from -50 to 50 around the center
    // and B from 40 to 140, so they share 10 units.
    const struct {
        const char *lines, *complaint;
    } cases[] = {
        {"    text Keyed \"Words\"\n      + LocalizeText name_code=no_such_key\n", "no text for 'no_such_key'"},
        {"    text \"Too long for its own width\" w=60\n", "its text is cut"},
        {"    free size=60x40 style=card\n      text \"Too long for its card\" at=center\n", "wider than its box"},
        {"    button \"A\" at=center w=100\n    button \"B\" at=center x=90 w=100\n", "overlap"},
    };
    Inspector inspector;
    for (const auto& c : cases) {
        Object* screen = Make<MyScene>(c.lines)->GetObject();
        Run(0.1);
        // ElementsAre with one matcher also fails on a second complaint, so a fault must not be
        // reported twice or as something else. The screen is destroyed afterwards, so that the
        // next case is judged alone.
        EXPECT_THAT(inspector.Complaints("MyScene"), ElementsAre(HasSubstr(c.complaint)));
        Object::Destroy(screen);
    }

    Button* button = Make<Button>("    button \"A\" at=center\n");
    // An exception from a click handler doesn't reach the test; it turns up as a complaint at the
    // next inspection. The empty result before the click shows that the button itself is in order.
    button->SetClick(button, [] { throw std::runtime_error("broken"); });
    Run(0.1);
    EXPECT_THAT(inspector.Complaints("MyScene"), IsEmpty());
    Finger::Click("A");
    EXPECT_THAT(inspector.Complaints("MyScene"), ElementsAre(HasSubstr("broken")));
    // Only a made-up scene was inspected, so real scenes and prefabs must still be listed. Others
    // may be listed beside these two.
    EXPECT_THAT(inspector.NotSeen(), testing::IsSupersetOf({"Scenes/Home", "Prefabs/UI/Common/PopupRate"}));
}

}
