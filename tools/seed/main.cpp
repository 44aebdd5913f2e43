// seed TABLES_FOLDER DATABASE_FILE
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "seed/Seed.h"

namespace fs = std::filesystem;

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "seed TABLES_FOLDER DATABASE_FILE\n";
        return 2;
    }
    // Sorted by path, so the order of the files does not depend on how the folder is listed.
    std::map<std::string, std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(argv[1])) {
        if (entry.path().extension() != ".txt") continue;
        std::stringstream text;
        text << std::ifstream(entry.path()).rdbuf();
        files[entry.path().string()] = text.str();
    }

    // A half-written database must never stand where the game looks for it.
    const fs::path unfinished = std::string(argv[2]) + ".new";
    // A run that found mistakes leaves its file behind, and this one must start without it.
    fs::remove(unfinished);
    std::vector<std::string> mistakes;
    {
        // The block destroys the database object before the file is renamed.
        Sqlite database(unfinished.string());
        mistakes = Seed::Write(files, database);
    }
    for (const auto& mistake : mistakes) std::cerr << mistake << '\n';
    // The earlier database, if there is one, stays untouched.
    if (!mistakes.empty()) return 1;
    fs::rename(unfinished, argv[2]);
}
