/*
 * Opens a database in a temporary folder and cleans up after it.
 */
#include "data/OpenDatabase.h"

#include <unistd.h>

#include "data/facade/Rows.h"
#include "services/analytics/Analytics.h"

OpenDatabase::OpenDatabase(const std::string& seed) : m_FolderBefore(Resources::PersistentFolder()) {
    // A writable array, because mkdtemp puts the real name in place of the X's.
    char name[] = "/tmp/tov-database-XXXXXX";
    m_Folder = ::mkdtemp(name);
    Resources::SetPersistentFolder(m_Folder);
    Database::Open(File(), seed);
}
OpenDatabase::~OpenDatabase() {
    // Cached rows go before the database closes, and the folder goes last.
    DBHelper::ForgetEverything();
    Database::Close();
    Resources::SetPersistentFolder(m_FolderBefore);
    Analytics::Flush(); // which writes there
    std::filesystem::remove_all(m_Folder);
}
void OpenDatabase::Reopen() {
    Database::Close();
    Database::Open(File(), "");
}
