/*
 * Finds, builds and caches the templates and scenes of the game. A text goes through ReadTree,
 * which merges it with the files it is like, then Complete, which settles the types and the frame,
 * and TemplateMaker, which makes the objects. LoadTemplate keeps the result in the world's Cache,
 * while Build makes a fresh one from any text. Problems are collected along the way and, for
 * loaded files, logged and kept as well.
 */
#include "engine/templates/Templates.h"

#include "engine/core/Make.h"
#include "engine/draw/Renderers.h"
#include "engine/draw/Stage.h"
#include "engine/resources/Resources.h"
#include "engine/templates/Builder.h"
#include "engine/templates/Files.h"
#include "engine/templates/Maker.h"
#include "engine/templates/Parser.h"

using Templates::Frame;

namespace {

struct FrameOfBase {
    const reflect::Record* base;
    Frame frame;
    int sortingOrder;
};
// The list lives inside a function so that it exists as soon as the first RegisterFrame needs it;
// those are static objects in other files, and their order of construction isn't fixed.
std::vector<FrameOfBase>& Frames() {
    static std::vector<FrameOfBase> frames;
    return frames;
}
FrameOfBase FrameFor(const reflect::Record& type) {
    // Goes from the type itself up through its bases, so the nearest registered class decides. A
    // UI component without any gets Plain.
    for (const reflect::Record* r = &type; r; r = r->base)
        for (const FrameOfBase& frame : Frames())
            if (frame.base == r) return frame;
    return {nullptr, Frame::Plain, 0};
}
// The first line may ask for another one than its component's base class has.
FrameOfBase FrameFor(const TemplateNode& root, Problems& problems) {
    // A root whose kind is no registered type belongs to the world, whatever frame it asks for.
    if (!root.type) return {nullptr, Frame::World, 0};
    const std::string wanted = root.Get("frame");
    if (wanted.empty()) return FrameFor(*root.type);
    const struct {
        std::string_view name;
        Frame frame;
        int sortingOrder;
    } kNames[] = {{"dialog", Frame::Dialog, 100},
                  {"screen", Frame::Screen, 0},
                  {"bar", Frame::Bar, 50},
                  {"overlay", Frame::Overlay, 0},
                  {"plain", Frame::Plain, 0}};
    for (const auto& known : kNames)
        if (known.name == wanted) return {nullptr, known.frame, known.sortingOrder};
    problems.push_back(root.file + ":" + std::to_string(root.line) + ": there is no frame '" + wanted + "'");
    return {nullptr, Frame::Plain, 0};
}

// A file may begin with another one and say what is different: `object Hank like=HeroBody`.
TemplateNodePtr ReadTree(std::string_view text, const std::string& file, Problems& problems, int depth = 0) {
    // Ends chains of files that are like each other in a circle: eight steps from file to file
    // work, the ninth is reported.
    constexpr int kDeepest = 8;
    TemplateNodePtr own = TemplateParser::Parse(text, file, problems);
    const std::string base = own ? own->Get("like") : "";
    if (base.empty()) return own;
    // Dropped before the merge, so that the setting doesn't come along into the finished tree.
    own->Drop("like");
    const std::string path = TemplateFiles::PathOf(base);
    const auto baseText = TemplateFiles::Read(path);
    if (!baseText || depth == kDeepest) {
        problems.push_back(file + ":" + std::to_string(own->line) + ": it can't be like '" + base + "'");
        return own;
    }
    // The base may itself be like another file; the recursion returns it already merged. What is
    // merged last is this file, on top.
    TemplateNodePtr all = ReadTree(*baseText, path + ".ui", problems, depth + 1);
    if (!all) return own;
    // The base's name never survives, even if this file's first line gives none.
    all->name = own->name;
    all->TakeOver(*own);
    return all;
}

// Nodes of the world name components by kind, by an object's own name, or by the field that they are for.
void ResolveWorld(TemplateNode& node, const reflect::Record* owner, Problems& problems) {
    const reflect::Field* field = owner ? owner->FindField(node.name) : nullptr;
    node.type = reflect::Register::Find(node.kind == "object" ? node.name : node.kind);
    // A line with just a name takes its type from the owner's field of that name, if the field
    // refers to an object or component.
    if (!node.type && node.kind.empty() && field && field->type->ref) node.type = field->type->record;
    // Types that can't be made as components, such as plain records, are of no use on a node.
    if (node.type && !node.type->makeComponent) node.type = nullptr;
    // A renderer doesn't become the owner, so the nodes below it are still matched with the fields
    // of the component further up.
    if (node.type && !node.type->IsA(reflect::recordOf<Renderer>)) owner = node.type;
    // A node without a type of its own may get components from its "+" lines. The last of those
    // that is registered becomes the owner for the other children.
    for (const TemplateNodePtr& child : node.children)
        if (const auto* type = child->kind == "+" ? reflect::Register::Find(child->name) : nullptr; type && !node.type)
            owner = type;
    // Below a canvas the rules of the UI hold, so the builder takes over the whole branch and the
    // recursion stops here.
    if (node.kind == "canvas" && owner) {
        TemplateBuilder(node, *owner, Frame::World, true, problems).ResolveChildren();
        return;
    }
    for (const TemplateNodePtr& child : node.children)
        if (child->kind != "+") ResolveWorld(*child, owner, problems);
}

// True for a UI element.
bool Complete(TemplateNode& root, Problems& problems) {
    root.type = reflect::Register::Find(root.kind);
    const FrameOfBase frame = FrameFor(root, problems);
    if (frame.frame == Frame::World) {
        ResolveWorld(root, nullptr, problems);
        return false;
    }
    if (frame.frame != Frame::Plain) root.Default("order", std::to_string(frame.sortingOrder));
    // The type can't be null here: FrameFor gives World for a root without one, and that case has
    // returned above.
    TemplateBuilder(root, *root.type, frame.frame, false, problems).Build();
    return true;
}

struct Cache {
    // std::less<> lets LoadTemplate search by string_view without making a string first.
    std::map<std::string, Object*, std::less<>> templates; // below World::Templates()
    Problems problems;
};

Object* Make(std::string_view text, const std::string& file, Problems& problems,
             const std::function<void(Object*)>& announce) {
    const TemplateNodePtr root = ReadTree(text, file, problems);
    if (!root) {
        problems.push_back(file + ": there is nothing in it");
        return nullptr;
    }
    // The parser leaves the kind empty when the first word is none that it knows, and has put that
    // word into the name.
    if (root->kind.empty()) {
        problems.push_back(file + ":" + std::to_string(root->line) + ": '" + root->name +
                           "' is neither a kind nor a component");
        return nullptr;
    }
    const bool isUI = Complete(*root, problems);
    return TemplateMaker(problems).Make(*root, isUI, [&](Object* made) {
        // The origin is noted before announce runs, so whoever hears of the object can already
        // look up its file and line.
        World::Get().Module<TemplateOrigins>().places[made] = file + ":" + std::to_string(root->line);
        announce(made);
    });
}

}

Templates::RegisterFrame::RegisterFrame(const reflect::Record& base, Frame frame, int sortingOrder) {
    Frames().push_back({&base, frame, sortingOrder});
}

Frame Templates::FrameOf(const reflect::Record& type) { return FrameFor(type).frame; }

std::vector<std::string> Templates::All() { return TemplateFiles::All(); }
void Templates::AddFolder(const std::string& folder) { TemplateFiles::AddFolder(folder); }
const Problems& Templates::AllProblems() { return World::Get().Module<Cache>().problems; }

Object* Templates::Build(std::string_view text, const std::string& file, Problems& problems) {
    // Nothing is announced, so the object doesn't get into the cache, and a second call with the
    // same text makes another.
    return Make(text, file, problems, [](Object*) {});
}

Object* Resources::LoadTemplate(std::string_view path) {
    auto& templates = World::Get().Module<Cache>().templates;
    if (const auto known = templates.find(path); known != templates.end()) return known->second;
    const auto text = TemplateFiles::Read(path);
    // A missing file is neither logged nor remembered; the caller has to deal with the null, and
    // the next call looks again.
    if (!text) return nullptr;
    Problems problems;
    // It is known before its children are made, for templates may lead to each other in circles.
    Object* made =
        Make(*text, std::string(path) + ".ui", problems, [&](Object* root) { templates.emplace(path, root); });
    // Each load reports from a list of its own. Templates loaded while this one is being made have
    // then already reported theirs, and nothing is logged twice.
    for (const std::string& problem : problems) {
        Log::Error(problem);
        World::Get().Module<Cache>().problems.push_back(problem);
    }
    return made;
}

bool Resources::LoadScene(std::string_view name) {
    // Loaded before the world is asked to change scenes, so a missing file returns false and
    // leaves the current scene alone.
    Object* scene = LoadTemplate("Scenes/" + std::string(name));
    if (!scene) return false;
    World::Get().LoadScene(std::string(name), [scene = Ref<Object>(scene)] {
        // The scene is a copy; the template stays in the cache as it was read.
        Object::Instantiate(*scene);
        Stage::Get().SkipFrame(); // until it has started, it shows the sample values of its file
    });
    return true;
}
