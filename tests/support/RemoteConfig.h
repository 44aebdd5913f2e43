#pragma once
#include <gtest/gtest.h>

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "services/MyFirebase.h"
#include "support/Await.h"

// What an operator has set, as JSON, for as long as this lives.
class RemoteConfig {
public:
    explicit RemoteConfig(const std::string& values) {
        Files::Write(m_File, values);
        const Job fetch = MyFirebase::InitAsync();
        EXPECT_TRUE(Await(World::Get(), [&] { return fetch->isDone.load(); }));
        MyFirebase::Activate();
    }
    ~RemoteConfig() { std::filesystem::remove(m_File); }

private:
    const std::string m_File = Resources::PersistentFolder() + "/" + MyFirebase::FILE_NAME;
};
