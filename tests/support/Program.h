#pragma once
#include <gtest/gtest.h>

#include "engine/core/World.h"

// The whole program on a player's folder, which outlives it.
class Program : public testing::Test {
protected:
    Program();
    ~Program() override;

    void Install();                    // an empty folder
    void TakeDevice(const char* name); // another folder, which outlives the program, too
    void Configure(const std::string& remoteValues);
    void End();
    void Start();                           // ends the one that runs: only its files stay
    std::string Reach(double seconds = 10); // where the splash screen leads within so long

    std::optional<World> m_World;
    std::optional<DateTime> m_StartsAt; // instead of the machine's time

private:
    void Uninstall();

    std::string m_Folder, m_Device, m_FolderBefore;
};
