#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/templates/Node.h"

// Templates and scenes are text files; assets/README.md describes them. Resources::LoadTemplate and LoadScene are how
// the game gets them.
namespace Templates {

// What surrounds the content of a UI template, by the base class of its component.
enum class Frame {
    Plain,   // a cell or a part of something larger
    Dialog,  // a canvas with a dim layer, a panel, a title, a scrolling body, a row of buttons and an X
    Screen,  // a canvas with room for the header, a side column and a scrolling column
    Overlay, // a canvas that the file fills by itself
    Bar,     // a canvas with a strip along the upper edge
    World    // an object of the world: no frame
};
// Beside the REFLECT_COMPONENT line of the base class:
//     static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupBase>, Templates::Frame::Dialog);
class RegisterFrame {
public:
    RegisterFrame(const reflect::Record& base, Frame frame, int sortingOrder = 0);
};

// Beside a component's REFLECT_COMPONENT line, this gives one to every label that has words in its file.
class RegisterForWords {
public:
    explicit RegisterForWords(const reflect::Record& type) { s_Type = &type; }
    static void AddTo(Object& label) {
        if (s_Type) label.AddComponent(*s_Type);
    }

private:
    static inline const reflect::Record* s_Type = nullptr;
};

Frame FrameOf(const reflect::Record& type);

// All templates and scenes, as paths for Resources::LoadTemplate.
std::vector<std::string> All();
// A template from text; what is wrong with it is added to `problems`.
Object* Build(std::string_view text, const std::string& file, Problems& problems);
// Further folders of template files beside assets/; for tests.
void AddFolder(const std::string& folder);
// Everything that was wrong with the files that were read so far.
const Problems& AllProblems();
}
