/*
 * Reads and writes whole files below the persistent folder: text in a folder the caller names or
 * in Data/, pictures in CachedImages/. A picture's file is named by the digest of its address, so
 * CacheImage and LoadImageCache meet only when both get exactly the same address.
 */
#include "framework/assets/FileUtils.h"

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "framework/text/TextUtils.h"

static std::string InFolder(const std::string& folder) { return Resources::PersistentFolder() + "/" + folder; }

static Text Read(const std::string& path) {
    Log::Info("Read string from file: " + path);
    const auto bytes = Files::Read(path);
    Log::Info("Data: " + bytes.value_or(""));
    // No file gives an empty text, just as an empty file does; IsFileExist tells the two apart for
    // Data/.
    return bytes ? Text(*bytes) : Text();
}
static void Save(const std::string& path, const Text& data) {
    Log::Info("Save string from file: " + path);
    Log::Info("Data: " + data);
    Files::Write(path, data);
}

namespace MyUtils {

bool SaveStringToFile(const Text& data, const Text& directoryPath, const Text& fileName) {
    // This overload turns an exception into false, while the one without a folder lets it through.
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
// The argument plays no part. The folder ends in a slash, so callers append the name directly.
Text GetFilePath(const Text&) { return InFolder("Data/"); }
bool IsFileExist(const Text& fileName) { return std::filesystem::is_regular_file(GetFilePath(fileName) + fileName); }

Text SaveTextureToFile(const Pixels& texture, const Text& filename) {
    const std::string path = InFolder("CachedImages/") + filename;
    Files::Write(path, texture.ToPng());
    return path;
}
PictureRef GetTextureFromFile(const Text& filename) {
    const auto png = Files::Read(InFolder("CachedImages/") + filename);
    return png ? Picture::FromPng(*png) : nullptr;
}
void CacheImage(const Pixels& texture, const Text& url) { SaveTextureToFile(texture, Md5Sum(url)); }
PictureRef LoadImageCache(const Text& url) {
    const Text file = Md5Sum(url);
    Log::Info("Load image cache: " + url + " from file: " + InFolder("CachedImages/") + file);
    return GetTextureFromFile(file);
}

}
