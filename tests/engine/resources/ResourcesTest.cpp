/*
 * Checks how resources are found, listed and overlaid by mounted folders, and that preferences
 * survive a restart or a disk that can't be written. The preference tests share a fixture that
 * simulates the restart and deletes everything afterwards, since the preferences are global and
 * would reach the next test.
 */
#include "engine/resources/Resources.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "engine/resources/Files.h"
#include "engine/resources/Preferences.h"

TEST(Resources, AreFoundByPathWithoutExtension) {
    EXPECT_TRUE(Resources::Exists("figures/rigs/humanoid"));
    EXPECT_EQ(Resources::ReadText("figures/rigs/humanoid"), Resources::ReadFile("figures/rigs/humanoid.rig"));
    const auto figures = Resources::List("figures");
    EXPECT_NE(std::find(figures.begin(), figures.end(), "figures/skies/dusk_town"), figures.end());
    EXPECT_TRUE(std::is_sorted(figures.begin(), figures.end()));
    // The beginning of a folder's name is not a folder, so "figure" must not match "figures".
    EXPECT_TRUE(Resources::List("figure").empty());
}

// Folders, unknown names and paths that climb out with ".." all count as missing, also when
// ReadFile gets a full file name.
TEST(Resources, AMissingOneIsNone) {
    for (const char* path : {"", "figures", "figures/nobody", "../README", "figures/../../README"}) {
        EXPECT_FALSE(Resources::Exists(path)) << path;
        EXPECT_FALSE(Resources::ReadText(path)) << path;
        EXPECT_FALSE(Resources::ReadFile(std::string(path) + ".md")) << path;
    }
}

TEST(Resources, AreAsBeforeOnceAMountedFolderIsGone) {
    const auto rigs = Resources::List("figures/rigs");
    const auto humanoid = Resources::ReadText("figures/rigs/humanoid");
    Resources::Mount("figures/rigs", {{"humanoid.rig", "another"}, {"guest.rig", "first"}});
    // Adds to the first mount and replaces only the name they share, so "humanoid" keeps reading
    // "another". One Unmount then takes both away.
    Resources::Mount("figures/rigs", {{"guest.rig", "second"}});
    EXPECT_EQ(Resources::ReadText("figures/rigs/humanoid"), "another");
    EXPECT_EQ(Resources::ReadText("figures/rigs/guest"), "second");

    Resources::Unmount("figures/rigs");
    EXPECT_EQ(Resources::List("figures/rigs"), rigs);
    EXPECT_EQ(Resources::ReadText("figures/rigs/humanoid"), humanoid);
}

class PreferencesKept : public testing::Test {
protected:
    // As the next start of the program sees them.
    void Restart() {
        // Asking for a key while another folder is set makes the preferences load from there. Once
        // the old folder is back they have to be read from disk again, not answered from memory.
        const std::string folder = Resources::PersistentFolder();
        Resources::SetPersistentFolder(folder + "/elsewhere");
        Preferences::Has("");
        Resources::SetPersistentFolder(folder);
    }
    ~PreferencesKept() override { Preferences::DeleteAll(); }
};

TEST_F(PreferencesKept, OnDiskAsTheyWereSet) {
    const std::string odd = "tab\t, line\n, \\n, \xff and é";
    Preferences::SetInt("whole", -2147483647 - 1);
    Preferences::SetFloat("real", 0.1f);
    Preferences::SetText("odd\tkey\n", odd);
    Preferences::SetText("empty", "");
    Preferences::SetText("gone", "x");
    Preferences::Delete("gone");
    Restart();
    EXPECT_EQ(Preferences::GetInt("whole"), -2147483647 - 1);
    EXPECT_EQ(Preferences::GetFloat("real"), 0.1f);
    EXPECT_EQ(Preferences::GetText("odd\tkey\n"), odd);
    // A stored empty text is a value of its own, so the fallback must not replace it.
    EXPECT_EQ(Preferences::GetText("empty", "otherwise"), "");
    EXPECT_EQ(Preferences::GetText("gone", "otherwise"), "otherwise");
    EXPECT_EQ(Preferences::GetInt("odd\tkey\n", 7), 7) << "no number";
    EXPECT_FALSE(Preferences::Has("gone"));

    Preferences::DeleteAll();
    Restart();
    EXPECT_FALSE(Preferences::Has("whole"));
}

TEST_F(PreferencesKept, InMemoryWhileTheDiskRefusesThem) {
    // A folder standing where the new file would be written makes saving fail. SetInt then keeps
    // the value in memory, while SetTextFlushed throws.
    const std::string obstacle = Resources::PersistentFolder() + "/preferences.txt.new";
    std::filesystem::create_directories(obstacle);
    Preferences::SetInt("whole", 5);
    EXPECT_EQ(Preferences::GetInt("whole"), 5);
    EXPECT_THROW(Preferences::SetTextFlushed("token", "secret"), std::exception);
    EXPECT_FALSE(Preferences::CatchUp());
    std::filesystem::remove(obstacle);
    EXPECT_TRUE(Preferences::CatchUp());
    Restart();
    EXPECT_EQ(Preferences::GetInt("whole"), 5);
}

TEST_F(PreferencesKept, ForTheirOwnerOnly) {
    Preferences::SetText("token", "secret");
    struct stat file {};
    ASSERT_EQ(stat((Resources::PersistentFolder() + "/preferences.txt").c_str(), &file), 0);
    // The mask drops the file type bits; 0600 is reading and writing for the owner alone.
    EXPECT_EQ(file.st_mode & 0777, 0600u);
}
