/*
 * Checks the change of language from end to end: choosing it in the settings, the texts on screen,
 * the table of translations, and the room that translated words need. The first test goes through
 * the real dialog with labels of its own, while the others read the tables and templates directly
 * with "vn" as the language key.
 */
#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "engine/templates/Templates.h"
#include "engine/ui/layout/CheckLayout.h"
#include "framework/text/LanguageUtils.h"
#include "shell/Menus.h"
#include "shell/dialogs/PopupSettings.h"
#include "support/TakePicture.h"

namespace {

class Language : public Menus {
protected:
    // Goes the player's way: opens the settings, then the list of languages, and clicks a language
    // by the name it has in the list. The name must be gone afterwards, which shows that the
    // choice closed the list.
    static void Choose(std::string_view language) {
        PopupSettings::getInstance()->ShowSettings(/*isInMission*/ false);
        Run(0.1);
        Finger::Click("m_BtnLocalize");
        Run(0.1);
        TakePicture("language");
        Finger::Click(language);
        EXPECT_FALSE(Finger::IsShown(language));
    }
};

TEST_F(Language, ChangesAtOnceWhatIsShownAndTheRestWhenItShows) {
    // Four cases: a label with a key, one whose key has no text, one hidden during the change, and
    // one whose text is set by code.
    Make<Label>(R"(
    text keyed
      + LocalizeText name_code=retry isCap=true
    text unknown "As it is"
      + LocalizeText name_code=no_such_key
    text later "Music" hidden
    text byCode "Sound"
)");
    // Both this label and "later" read "Music", but only "later" is translated. A text set by code
    // is taken as final.
    UI::FindElement("byCode")->GetComponent<Label>()->SetText("Music");
    Choose("Tiếng Việt");
    EXPECT_EQ(Finger::TextOf("txtLanguage"), "[VN] NGÔN NGỮ");
    EXPECT_TRUE(Finger::IsShown("CÀI ĐẶT"));
    EXPECT_EQ(Finger::TextOf("keyed"), "THỬ LẠI");
    EXPECT_EQ(Finger::TextOf("unknown"), "As it is");
    EXPECT_EQ(Finger::TextOf("byCode"), "Music");
    // The label was hidden while the language changed, so it has to catch up when it becomes
    // active.
    World::Get().Scene()->FindBelow("later")->SetActive(true);
    EXPECT_EQ(Finger::TextOf("later"), "Nhạc");
    // Copied while it reads "Nhạc". The copy must still know the text it started from, or it could
    // not return to "Music" below.
    const Object* copy = Object::Instantiate(*UI::FindElement("later"), UI::FindElement("later")->Parent());

    Choose("English");
    EXPECT_TRUE(Finger::IsShown("SETTINGS"));
    EXPECT_EQ(Finger::TextOf("keyed"), "RETRY");
    EXPECT_EQ(Finger::TextOf(*copy), "Music");
}

TEST_F(Language, EveryItemSkillAndMedalHasItsVietnamese) {
    std::vector<Text> keys;
    for (const auto& weapon : DBHelper::GetList<DBWeaponConfig>()) keys.push_back(weapon->name);
    for (const auto& gear : DBHelper::GetList<DBGearConfig>()) keys.push_back(gear->name);
    for (const auto& skill : DBHelper::GetList<DBHeroSkill>()) keys.push_back(skill->name);
    for (const auto& medal : DBHelper::GetList<DBMedal>()) keys.insert(keys.end(), {medal->name, medal->desc});
    // Without any keys the loop would check nothing and pass.
    ASSERT_FALSE(keys.empty());
    for (const Text& key : keys) {
        // A key may have no row at all, so the row is tested before its languages are searched.
        const auto row = DBHelper::GetLanguageByNameCode(key);
        EXPECT_TRUE(row && row->languages.Find("vn")) << "'" << key << "' needs a text in assets/tables/texts/";
    }
}

TEST_F(Language, TheTranslatedWordsFitEveryTemplate) {
    for (const std::string& path : Templates::All()) {
        const Object* original = Resources::LoadTemplate(path);
        if (!original) continue; // its mistake is logged
        Object* shown = ShowWithoutGame(*original);
        // Inactive labels are included, because they may be shown later. The label's own text is
        // passed as the fallback too, so one without a translation is measured as it stands.
        for (Label* label : shown->GetComponentsInChildren<Label>(/*withInactive*/ true))
            label->SetText(LanguageUtils::GetLocalizeString(label->GetText(), "vn", label->GetText()));
        // One frame lets the layout take in the new texts before it is measured.
        World::Get().Frame(1.0 / 60);
        EXPECT_THAT(CheckLayout(*shown), testing::IsEmpty()) << path;
        // Clears the scene, so that the next template is laid out alone.
        World::Get().Scene()->EachChild([](Object& o) { Object::Destroy(&o); });
    }
}

}
