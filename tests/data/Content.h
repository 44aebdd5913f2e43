/*
 * Gives tests an empty database and a way to fill it row by row.
 */
#pragma once
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Rows.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "support/Configure.h"

// A test's own small content, in an empty database.
class Content : public testing::Test {
protected:
    template <class T>
    Row<T> Add(T row) {
        const auto added = std::make_shared<T>(std::move(row));
        // Only a plain int id of 0 is numbered, from 1001 up; an id already set stays.
        if constexpr (std::is_same_v<decltype(added->id), int>)
            if (added->id == 0) added->id = ++m_LastId;
        DBHelper::AddNewItem(added);
        return added;
    }

    OpenDatabase m_Database;

private:
    int m_LastId = 1000;
};
