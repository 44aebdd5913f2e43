/*
 * Reads and replaces whole files, flushes them to the disk, finds unused names and locks a folder.
 * Check turns failed system calls into exceptions. Write doesn't wait for the disk; a caller that
 * needs this calls Flush after it.
 */
#include "engine/resources/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>
#include <system_error>

namespace Files {

static void Check(bool isFine, const std::string& path) {
    if (!isFine) throw std::system_error(errno, std::generic_category(), path);
}

std::optional<std::string> Read(const std::string& path) {
    if (!std::filesystem::is_regular_file(path)) return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    Check(static_cast<bool>(file), path);
    return bytes;
}

static void WriteAll(int file, std::string_view bytes, const std::string& path) {
    while (!bytes.empty()) {
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        Check(written > 0 || errno == EINTR, path);
        // One write may take only a part of the bytes, and an interrupted one returns -1, which
        // counts as 0 here; the loop goes on with what is left.
        bytes.remove_prefix(static_cast<std::size_t>(std::max<ssize_t>(written, 0)));
    }
}

void Write(const std::string& path, std::string_view bytes) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    const std::string aside = path + ".new";
    const int file = ::open(aside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    Check(file >= 0, aside);
    try {
        WriteAll(file, bytes, aside);
    } catch (...) {
        ::close(file);
        ::unlink(aside.c_str()); // a part of it would fill what is left of the disk
        throw;
    }
    ::close(file);
    std::filesystem::rename(aside, path);
}

static void FlushOne(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    Check(file >= 0, path);
    const bool isFine = ::fsync(file) == 0 || errno == EINVAL; // not every file system can
    ::close(file);
    Check(isFine, path);
}
void Flush(const std::string& path) {
    FlushOne(path);
    // The file's name is an entry in the folder, so the folder needs a flush of its own.
    FlushOne(std::filesystem::path(path).parent_path());
}

std::string FreeName(const std::string& path) {
    std::string name = path;
    // With "save" and "save-2" taken, "save" becomes "save-3".
    for (int number = 2; std::filesystem::exists(name); number++) name = path + "-" + std::to_string(number);
    return name;
}

// The lock hangs on the open descriptor, so the system drops it even after a crash, and O_CLOEXEC
// keeps it from passing to a program started from here.
Claim::Claim(const std::string& folder) : m_Folder(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    Check(m_Folder >= 0, folder);
    // On a file system that knows no locks one may still play.
    if (::flock(m_Folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    ::close(m_Folder);
    // A constructor that throws gets no destructor call, hence the close by hand before this.
    throw std::runtime_error("the game is already running on " + folder);
}
Claim::~Claim() { ::close(m_Folder); }

}
