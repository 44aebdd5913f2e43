#pragma once
#include <string>
#include <string_view>
#include <vector>

// All dialogs of the game and where their templates lie.
namespace Dialogs {
struct Dialog {
    const char* folder;
    const char* name; // of the class, the template and the object

    std::string TemplatePath() const;
};
const std::vector<Dialog>& All();
std::string TemplatePath(std::string_view name); // throws for a name that isn't in the table
}
