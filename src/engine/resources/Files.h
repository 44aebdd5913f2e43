#pragma once
#include <optional>
#include <string>
#include <string_view>

// Whole files of the player. A write goes aside and then takes the old file's place, so a program that dies in it
// leaves the one or the other, never a half. Only the owner can read it.
namespace Files {
std::optional<std::string> Read(const std::string& path);    // none when there is no such file
void Write(const std::string& path, std::string_view bytes); // makes the folders on the way; throws when it fails

void Flush(const std::string& path); // the file and its name outlast a loss of power; throws when it fails

// The path itself, or with "-2" or more behind it where there is a file already.
std::string FreeName(const std::string& path);

// Keeps a folder to one program, until the claim or the program ends, however it does.
class Claim {
public:
    explicit Claim(const std::string& folder); // throws when another one has it
    ~Claim();
    Claim(const Claim&) = delete;

private:
    int m_Folder;
};
}
