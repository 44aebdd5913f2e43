#pragma once
#include <gtest/gtest.h>

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "services/remote/MyFirebase.h"
#include "support/Await.h"

// What the operators have configured, as JSON: fetched, but not yet in effect. No file stays for the next test.
inline void FetchRemoteValues(const std::string& values) {
    const std::string file = Resources::PersistentFolder() + "/" + MyFirebase::FILE_NAME;
    Files::Write(file, values);
    const Job fetch = MyFirebase::InitAsync();
    EXPECT_TRUE(Await(World::Get(), [&] { return fetch->isDone.load(); }));
    std::filesystem::remove(file);
}

inline void UseRemoteValues(const std::string& values) {
    FetchRemoteValues(values);
    MyFirebase::Activate();
}
