/*
 * Checks that switches and the chosen language are kept, and how a text is found for a name. Rows
 * are inserted into an open database or read from the starter tables, then looked up under a
 * language set through GamePlayerPrefs or the environment. Both outlive a single case, so tests
 * that change the language put "en" back and clear LC_ALL.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/StarterTables.h"
#include "engine/resources/Preferences.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/GameSetting.h"
#include "framework/text/LanguageConfig.h"
#include "framework/text/LanguageUtils.h"
#include "services/remote/MyFirebase.h"
#include "support/RemoteValues.h"

namespace {

TEST(GameSetting, RemembersTheSwitches) {
    World world;
    // Values stored by an earlier run would hide the defaults that are checked after LoadSetting.
    Preferences::Delete("setting_SHAKE_CAM");
    Preferences::Delete("setting_FPS_30");
    GameSetting* settings = GameSetting::getInstance();
    settings->LoadSetting();
    EXPECT_TRUE(settings->SHAKE_CAM);
    EXPECT_FALSE(settings->FPS_30);

    settings->SaveSetting_ShakeCam(false);
    Object* toggle = Object::Create("toggle");
    auto* setting = toggle->AddComponent<ToggleSetting>();
    setting->toggle = toggle->AddComponent<Toggle>();
    setting->prefKey = "setting_FPS_30";
    // Differs from the false that LoadSetting has just given FPS_30, so a toggle that is on after
    // the first frame got it from here. Key and default are set before that frame.
    setting->defaultValue = 1;
    world.Frame(0.1);
    EXPECT_TRUE(setting->toggle->m_IsOn);
    setting->OnValueChange(true);
    EXPECT_FALSE(settings->SHAKE_CAM);
    EXPECT_TRUE(settings->FPS_30);
}

TEST(LanguageUtils, FallsBackToEnglishAndThenToTheCaller) {
    OpenDatabase database;
    // The lambda is mutable because it counts its own ids: the four rows get 1 to 4.
    auto add = [id = 0](const char* name, Map<Text, Text> languages) mutable {
        auto row = std::make_shared<DBGameLanguage>();
        row->id = ++id;
        row->name_code = name;
        row->languages = languages;
        DBService::InsertNew<DBGameLanguage>(row);
    };
    add("both", {{"en", "Hello"}, {"vn", "Xin chào"}});
    add("english", {{"en", "Hello"}, {"vn", ""}});
    add("neither", {{"fr", "Salut"}});
    add("empty", nullptr);
    const struct {
        const char *name, *vn;
    } cases[] = {{"both", "Xin chào"}, {"english", "Hello"}, {"neither", "mine"}, {"empty", "mine"}, {"none", "mine"}};
    GamePlayerPrefs::SaveLocalize("vn");
    for (const auto& c : cases) EXPECT_EQ(LanguageUtils::GetLocalizeString(c.name, "mine"), c.vn) << c.name;
    // An explicitly asked language falls back to English too, not to the stored "vn" and not yet
    // to the caller's "mine".
    EXPECT_EQ(LanguageUtils::GetLocalizeString("both", "fr", "mine"), "Hello");
    EXPECT_EQ(LanguageUtils::GetLocalizeShort("none"), "none");
    // The row exists, but only in French; with "vn" stored that counts as missing.
    EXPECT_FALSE(LanguageUtils::CheckExist("neither"));
    GamePlayerPrefs::SaveLocalize("en");
}

TEST(LanguageUtils, KnowsTheDevicesLanguage) {
    // The game's codes are not always those of the locale: vi becomes vn, zh becomes cn and nb
    // becomes no. Unknown languages such as xx give en.
    const struct {
        const char *locale, *code;
    } cases[] = {{"vi_VN.UTF-8", "vn"}, {"fr_CA", "fr"}, {"zh_CN.UTF-8", "cn"}, {"nb_NO", "no"},
                 {"uk", "uk"},          {"C", "en"},     {"xx_YY", "en"},       {"", "en"}};
    // LC_ALL outranks the other two variables, which are blanked so that the machine running the
    // test has no say.
    for (const auto& c : cases) {
        ::setenv("LC_ALL", c.locale, 1);
        ::setenv("LANG", "", 1);
        ::setenv("LC_MESSAGES", "", 1);
        EXPECT_EQ(MyUtils::GetLanguageCode(), c.code) << c.locale;
    }
    ::setenv("LC_ALL", "fr_FR", 1);
    World world;
    EXPECT_EQ(LanguageConfig::getInstance()->FindTextByLanguage("loading"), "Chargement");
    EXPECT_EQ(LanguageConfig::getInstance()->FindTextByLanguage("nothing"), "");
    ::unsetenv("LC_ALL");
}

TEST(LanguageUtils, TakesTheDevicesLanguageAtTheFirstStartOnly) {
    World world;
    UseRemoteValues(R"({"auto_check_language": 1, "language_enable": "en,fr"})");
    // A stored choice wins over the device: en stays with fr_FR. A device language that is not
    // enabled changes nothing, as with ru_RU, but vi_VN gives vn although the list names only en
    // and fr.
    const struct {
        const char *chosen, *device, *after;
    } cases[] = {{"", "fr_FR", "fr"}, {"", "ru_RU", ""}, {"", "vi_VN", "vn"}, {"en", "fr_FR", "en"}};
    for (const auto& c : cases) {
        ::setenv("LC_ALL", c.device, 1);
        GamePlayerPrefs::SaveLocalize(c.chosen);
        LanguageUtils::CheckLanguage();
        EXPECT_EQ(GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_MY_LOCALIZE), c.after) << c.device;
    }
    ::unsetenv("LC_ALL");
    GamePlayerPrefs::SaveLocalize("en");
}

TEST(StarterTexts, AreThereInEveryLanguageWithTheSameBlanks) {
    // Collects each digit that follows an opening brace, once and in ascending order. "{1} of {0}"
    // and "{0}, {1}, {0}" both give "01", so a translation may reorder or repeat its blanks but
    // not drop one.
    const auto blanksOf = [](const Text& text) {
        std::string blanks;
        for (char digit = '0'; digit <= '9'; digit++)
            if (text.find(std::string{'{', digit}) != Text::npos) blanks += digit;
        return blanks;
    };
    StarterTables tables;
    const List<Text> languages = MyFirebase::GetEnableLanguages();
    // With a single language the loop could end up comparing English with itself.
    ASSERT_GT(languages.size(), 1u);
    std::set<Text> keys;
    for (const auto& row : tables.All<DBGameLanguage>()) {
        EXPECT_TRUE(keys.insert(row->name_code).second) << row->name_code << " stands twice";
        for (const Text& language : languages) {
            const Text text = row->languages.Get(language);
            EXPECT_FALSE(text.empty()) << row->name_code << " in " << language;
            EXPECT_EQ(blanksOf(text), blanksOf(row->languages.Get("en"))) << row->name_code << " in " << language;
        }
    }
}

} // namespace
