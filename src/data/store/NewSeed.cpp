#include "data/store/NewSeed.h"

#include "data/store/DBService.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"

namespace {

std::int32_t StampOf(const std::string& seedBytes) {
    return static_cast<std::int32_t>(std::hash<std::string>()(seedBytes));
}

// The game's own folder may be read-only.
struct CopyOfSeed {
    const std::string path = Resources::PersistentFolder() + "/seed.db";

    explicit CopyOfSeed(const std::string& bytes) { Files::Write(path, bytes); }
    ~CopyOfSeed() {
        std::error_code ignored;
        std::filesystem::remove(path, ignored);
    }
};

bool HasSeen(Sqlite& database, const std::string& seedBytes) {
    auto stamp = database.Prepare("pragma user_version");
    return stamp.Next() && stamp.Whole(0) == StampOf(seedBytes);
}

}

void NewSeed::MarkSeen(Sqlite& database, const std::string& seedBytes) {
    database.Run("pragma user_version = " + std::to_string(StampOf(seedBytes)));
}

void NewSeed::Offer(const std::function<void(Sqlite& seed)>& take) {
    const auto bytes = Files::Read(Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    if (!bytes || HasSeen(Database::Get(), *bytes)) return;

    const CopyOfSeed copy(*bytes);
    Sqlite seed(copy.path);
    Transaction all;
    take(seed);
    MarkSeen(Database::Get(), *bytes);
    all.Commit();
}
