#pragma once
#include "engine/templates/Node.h"

namespace TemplateParser {
// The first line is the root; indentation nests. None when there is no line at all.
TemplateNodePtr Parse(std::string_view text, const std::string& file, Problems& problems);

bool IsKind(std::string_view word); // "row", "text"...; also the name of any component
std::vector<std::string_view> Kinds();
std::vector<std::string_view> Keys();
std::vector<std::string_view> Flags();
}
