#pragma once
#include "engine/templates/Templates.h"
#include "framework/dialogs/Dialogs.h"

// All templates and scenes, but for the dialogs whose class is still to come.
inline std::vector<std::string> BuiltTemplates() {
    std::vector<std::string> paths = Templates::All();
    for (const auto& dialog : Dialogs::All())
        if (!dialog.IsBuilt()) std::erase(paths, dialog.TemplatePath());
    return paths;
}
