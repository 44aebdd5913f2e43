#pragma once
#include "data/store/DBService.h"
#include "engine/resources/Resources.h"

// A world with the database service, and a new, empty player's folder.
class OpenDatabase {
public:
    explicit OpenDatabase(const std::string& seed = ""); // without one it is empty
    ~OpenDatabase();
    std::string File() const { return m_Folder + "/" + DBService::DB_FILE_NAME; }
    void Reopen();

private:
    std::string m_Folder, m_FolderBefore;
    World m_World;
};
