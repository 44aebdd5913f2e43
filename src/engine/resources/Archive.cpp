/*
 * Packs several files into one string and unpacks them again. Write puts the sizes and paths first
 * and the bytes behind them; Read walks both parts in step and gives none at the first mismatch.
 */
#include "engine/resources/Archive.h"

static constexpr std::string_view kHead = "archive\n";

std::string Archive::Write(const Files& files) {
    std::string all(kHead);
    for (const auto& [path, bytes] : files) all += std::to_string(bytes.size()) + " " + path + "\n";
    all += "\n";
    for (const auto& [path, bytes] : files) all += bytes;
    return all;
}

std::optional<Archive::Files> Archive::Read(std::string_view bytes) {
    const std::size_t headEnd = bytes.find("\n\n");
    if (!bytes.starts_with(kHead) || headEnd == std::string_view::npos) return std::nullopt;
    // The last line keeps its newline, so removing a line and one more character stays in range.
    // Without files this part is empty.
    std::string_view lines = bytes.substr(kHead.size(), headEnd + 1 - kHead.size());
    std::string_view content = bytes.substr(headEnd + 2);
    Files files;
    while (!lines.empty()) {
        const std::string_view line = lines.substr(0, lines.find('\n'));
        lines.remove_prefix(line.size() + 1);
        std::size_t size = 0;
        const auto [end, error] = std::from_chars(line.begin(), line.end(), size);
        if (error != std::errc() || end == line.end() || *end != ' ' || size > content.size()) return std::nullopt;
        files.emplace(std::string(end + 1, line.end()), content.substr(0, size));
        content.remove_prefix(size);
    }
    // Bytes that no line accounts for mean damage too.
    if (!content.empty()) return std::nullopt;
    return files;
}
