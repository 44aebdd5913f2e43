/*
 * Gives a test a program whose files lie in a temporary folder of its own. Install makes the
 * folder, Configure puts remote values into it, Start runs a new world on it and Reach waits until
 * the splash screen is gone. End drops the world but keeps the files, so a second Start acts as a
 * restart.
 */
#include "support/Program.h"

#include <unistd.h>

#include "engine/resources/Files.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "framework/scenes/SceneConfig.h"
#include "services/remote/MyFirebase.h"
#include "support/Await.h"
#include "support/FreshStart.h"

Program::Program() : m_FolderBefore(Resources::PersistentFolder()) { Install(); }
Program::~Program() { Uninstall(); }

void Program::Install() {
    Uninstall();
    m_Folder = std::filesystem::temp_directory_path() / "tov-program-XXXXXX";
    // mkdtemp writes the real name over the six X in place, so m_Folder holds it afterwards.
    ASSERT_TRUE(::mkdtemp(m_Folder.data()));
    Resources::SetPersistentFolder(m_Folder);
}
void Program::TakeDevice(const char* name) {
    End();
    // With its slash in front it can be appended to m_Folder; empty, it means that folder itself.
    m_Device = "/" + std::string(name);
    std::filesystem::create_directories(m_Folder + m_Device);
}
void Program::Uninstall() {
    End();
    m_Device = "";
    // Still empty when the constructor gets here through Install.
    if (!m_Folder.empty()) std::filesystem::remove_all(m_Folder);
}

void Program::Configure(const std::string& remoteValues) {
    Files::Write(m_Folder + m_Device + "/" + MyFirebase::FILE_NAME, remoteValues);
}

void Program::Start() {
    End();
    // Needed at each start, since End has just put the former folder back.
    Resources::SetPersistentFolder(m_Folder + m_Device);
    m_World.emplace();
    if (m_StartsAt) Time::SetWallClock(*m_StartsAt);
    ASSERT_TRUE(Resources::LoadScene(SceneConfig::SCENE_SPLASH));
    m_World->Frame(0);
}

void Program::End() {
    m_World.reset();
    ForgetWhatOutlivesTheWorld();
    // Preferences stay in memory until those of another folder are asked for.
    Resources::SetPersistentFolder(m_FolderBefore);
    Preferences::Has("");
}

std::string Program::Reach(double seconds) {
    constexpr double kFrame = 0.05;
    const auto hasLeft = [&] { return m_World->SceneName() != SceneConfig::SCENE_SPLASH; };
    AwaitEvenly(*m_World, kFrame, hasLeft, seconds);
    return std::string(m_World->SceneName());
}
