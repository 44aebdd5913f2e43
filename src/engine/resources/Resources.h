#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"

// What assets/ holds, by path without extension. A missing one is none, never an invention: callers have fallbacks.
namespace Resources {
std::string Folder();                                       // assets/
std::string BuiltFolder();                                  // what the build made of it: the seed database, the font
std::optional<std::string> ReadText(std::string_view path); // .txt, .json, .level ...
std::optional<std::string> TextFile(std::string_view path); // the same file's name with its extension, for messages
std::optional<std::string> ReadFile(std::string_view path); // with its extension, exact bytes
bool Exists(std::string_view path);
std::vector<std::string> List(std::string_view folder); // paths without extension, sorted
// A template, built once and kept; Object::Instantiate copies it.
Object* LoadTemplate(std::string_view path);
template <class T>
T* LoadTemplate(std::string_view path) {
    Object* object = LoadTemplate(path);
    return object ? object->GetComponent<T>() : nullptr;
}
// Replaces the current scene by Scenes/NAME at the end of the frame. False when there is none.
bool LoadScene(std::string_view name);

// Files that came from elsewhere, e.g. in a download: they answer below this folder as if they lay in assets/.
void Mount(std::string_view folder, std::map<std::string, std::string, std::less<>> files); // bytes by path
void Unmount(std::string_view folder);

std::string PersistentFolder(); // the player's own files
void SetPersistentFolder(std::string folder);
}
