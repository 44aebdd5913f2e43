#pragma once
#include <gtest/gtest.h>

#include "data/store/DBService.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"

// As a bad disk does, to the first page of a table or an index of the save.
inline void ZeroAPageOf(const std::string& table) {
    const std::string file = Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME;
    std::size_t size = 0, start = 0;
    {
        Sqlite database(file);
        auto page = database.Prepare("select page_size, rootpage from pragma_page_size, sqlite_master where name = ?");
        page.Bind(1, Text(table));
        ASSERT_TRUE(page.Next());
        size = static_cast<std::size_t>(page.Whole(0));
        start = size * static_cast<std::size_t>(page.Whole(1) - 1);
    }
    Files::Write(file, Files::Read(file)->replace(start, size, size, '\0'));
}
