/*
 * Suggests the known word that takes the fewest edits to reach from a misspelt one.
 */
#include "engine/templates/Names.h"

#include <algorithm>
#include <numeric>

namespace {

char ToLower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }

// Counts inserted, removed and replaced letters, keeping just two rows of the table. Case costs
// nothing, and swapped letters cost two: "lable" is 2 away from "Label".
int Distance(std::string_view a, std::string_view b) {
    std::vector<int> before(b.size() + 1), now(b.size() + 1);
    std::iota(before.begin(), before.end(), 0);
    for (std::size_t i = 1; i <= a.size(); i++) {
        now[0] = static_cast<int>(i);
        for (std::size_t j = 1; j <= b.size(); j++)
            now[j] =
                std::min({before[j] + 1, now[j - 1] + 1, before[j - 1] + (ToLower(a[i - 1]) != ToLower(b[j - 1]))});
        // After the swap the finished row is in `before`, which is why the result is read there.
        std::swap(before, now);
    }
    return before[b.size()];
}

}

std::string TemplateNames::Likely(std::string_view wrong, const std::vector<std::string_view>& candidates) {
    std::string_view best;
    // At most three edits count as close, and the earlier candidate wins a tie.
    int closest = 4;
    for (std::string_view candidate : candidates)
        if (const int distance = Distance(wrong, candidate); distance < closest) {
            closest = distance;
            best = candidate;
        }
    return best.empty() ? "" : " (did you mean '" + std::string(best) + "'?)";
}
