#include "framework/FileUtils.h"

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"

static std::string InFolder(const std::string& folder) { return Resources::PersistentFolder() + "/" + folder; }

static Text Read(const std::string& path) {
    Log::Info("Read string from file: " + path);
    const auto bytes = Files::Read(path);
    Log::Info("Data: " + bytes.value_or(""));
    return bytes ? Text(*bytes) : Text();
}
static void Save(const std::string& path, const Text& data) {
    Log::Info("Save string from file: " + path);
    Log::Info("Data: " + data);
    Files::Write(path, data);
}

namespace MyUtils {

bool SaveStringToFile(const Text& data, const Text& directoryPath, const Text& fileName) {
    try {
        Save(InFolder(directoryPath) + "/" + fileName, data);
        return true;
    } catch (const std::exception& e) {
        Log::Warning(std::string("Save string fail: ") + e.what());
        return false;
    }
}
Text ReadStringFromFile(const Text& directoryPath, const Text& fileName) {
    return Read(InFolder(directoryPath) + "/" + fileName);
}
void SaveStringToFile(const Text& data, const Text& fileName) { Save(GetFilePath(fileName) + fileName, data); }
Text ReadStringFromFile(const Text& fileName) { return Read(GetFilePath(fileName) + fileName); }
Text GetFilePath(const Text&) { return InFolder("Data/"); }
bool IsFileExist(const Text& fileName) { return std::filesystem::is_regular_file(GetFilePath(fileName) + fileName); }

}
