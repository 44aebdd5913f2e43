#include "support/Inspector.h"

#include <cctype>

#include "data/facade/Rows.h"
#include "engine/core/World.h"
#include "engine/draw/Screen.h"
#include "engine/resources/Resources.h"
#include "engine/templates/Templates.h"
#include "engine/ui/UI.h"
#include "engine/ui/layout/CheckLayout.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/ui/pointer/Fingertip.h"
#include "engine/ui/pointer/Pointers.h"
#include "engine/values/Case.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "shell/widgets/LocalizeText.h"

namespace {

using Lines = std::vector<std::string>;
constexpr float kTolerance = 1;

Lines s_Logged;

void Listen(Log::Level level, std::string_view text) {
    if (level == Log::Level::Error || text.starts_with("no text for")) s_Logged.emplace_back(text);
}

std::string NameOf(const Object& element) { return "'" + element.Parent()->Name() + "/" + element.Name() + "'"; }

bool IsOnScreen(const Object& element) {
    const auto* canvas = element.GetComponentInParent<Canvas>();
    return canvas && !canvas->m_IsInWorld;
}

Rect Common(Rect a, Rect b) {
    const float left = std::max(a.x, b.x), bottom = std::max(a.y, b.y);
    return {left, bottom, std::min(a.Right(), b.Right()) - left, std::min(a.Top(), b.Top()) - bottom};
}

Rect VisiblePart(const Object& element) {
    Rect part = UIRect::Of(element).CanvasRect();
    for (const Object* above = element.Parent(); above; above = above->Parent())
        if (above->GetComponent<Mask>()) part = Common(part, UIRect::Of(*above).CanvasRect());
    return part;
}

// Those that answer a tap anywhere lie under the others on purpose.
std::vector<const Object*> ButtonsOf(const Object& root) {
    std::vector<const Object*> buttons;
    for (const UIRect* rect : root.GetComponentsInChildren<UIRect>()) {
        const Object& element = *rect->GetObject();
        const bool isButton = element.GetComponent<Button>() || element.GetComponent<Toggle>();
        if (isButton && rect->CanvasRect().w < Screen::Canvas().x - kTolerance) buttons.push_back(&element);
    }
    return buttons;
}

void CheckOverlaps(const std::vector<const Object*>& buttons, Lines& complaints) {
    for (auto a = buttons.begin(); a != buttons.end(); ++a)
        for (auto b = a + 1; b != buttons.end(); ++b) {
            const Rect common = Common(VisiblePart(**a), VisiblePart(**b));
            if (common.w > kTolerance && common.h > kTolerance && !(*b)->IsBelow(**a))
                complaints.push_back("the buttons " + NameOf(**a) + " and " + NameOf(**b) + " overlap");
        }
}

bool PressesSomething(Vec2 tip) {
    const Object* pressed = Fingertip::FindPressed(tip);
    while (pressed && !Fingertip::IsButton(*pressed)) pressed = pressed->Parent();
    return pressed;
}

// A fingertip that covers a button's middle presses it, or a neighbour of it, but never nothing.
void CheckFingertip(const Object& button, Lines& complaints) {
    const Rect area = UIRect::Of(button).CanvasRect();
    const Rect inSight = Common(area, VisiblePart(button));
    if (inSight.w < area.w - kTolerance || inSight.h < area.h - kTolerance) return; // in a list that scrolls
    if (Pointers::FindClicked(area.Center()) != &button) return;                    // it is covered or greyed out
    constexpr float kReach = Fingertip::kWidth / 2 - kTolerance;
    for (const Vec2 way : {Vec2{-kReach, 0}, Vec2{kReach, 0}, Vec2{0, -kReach}, Vec2{0, kReach}}) {
        const Vec2 tip = area.Center() + way;
        const bool isOnScreen = tip.x > 0 && tip.y > 0 && tip.x < Screen::Canvas().x && tip.y < Screen::Canvas().y;
        if (isOnScreen && !PressesSomething(tip))
            complaints.push_back(NameOf(button) + " answers a finger on less than 9 mm");
    }
}

// A label without a width of its own is never cut: it grows out of whatever it stands on.
void CheckWidths(const Object& root, Lines& complaints) {
    for (const Label* label : root.GetComponentsInChildren<Label>()) {
        const Object& element = *label->GetObject();
        if (label->GetText().empty() || !IsOnScreen(element)) continue;
        const Object* box = element.Parent();
        while (!box->GetComponent<Image>() && !box->GetComponent<Button>() && !box->GetComponent<Canvas>())
            box = box->Parent();
        if (UIRect::Of(element).CanvasRect().w > UIRect::Of(*box).CanvasRect().w + kTolerance)
            complaints.push_back(NameOf(element) + " is wider than its box: " + label->GetText());
    }
}

// Its words without accents, in small letters. "<color=lime>" and the like are none, nor is "2h".
std::set<std::string> PlainWords(const Text& text) {
    std::set<std::string> words;
    std::string word;
    const auto isLetter = [](unsigned char c) { return c < 128 && std::isalpha(c); };
    bool isTag = false;
    for (const char c : ToLower(text) + " ") {
        if (c == '<' || c == '>') isTag = c == '<';
        if (isTag) continue;
        if (static_cast<unsigned char>(c) >= 128 || std::isalnum(c)) {
            word += c;
            continue;
        }
        if (word.size() > 2 && std::ranges::all_of(word, isLetter)) words.insert(word);
        word.clear();
    }
    return words;
}

// Those of the game's own Vietnamese texts, the names of heroes and rivals, and of what is called so in every language:
// guests, the build, a language, and the players of the fixtures.
std::set<std::string> VietnameseWords() {
    std::set<std::string> words{"version", "test",  "main",       "english",    "mail",  "player",  "big",
                                "van",     "damme", "wilhelmina", "wanderwell", "mummy", "wrangler"};
    for (const auto& text : DBHelper::GetList<DBGameLanguage>())
        if (const Text* own = text->languages.Find("vn")) words.merge(PlainWords(*own));
    for (const auto& step : DBHelper::GetList<DBTutorialAction>())
        if (const Text* own = step->languages.Find("vn")) words.merge(PlainWords(*own));
    for (const auto& hero : DBHelper::GetList<DBHeroConfig>()) words.merge(PlainWords(hero->hero_name));
    for (const auto& rival : DBHelper::GetList<DBTopArena>()) words.merge(PlainWords(rival->username));
    return words;
}

void CheckLanguage(const Object& root, Lines& complaints) {
    if (GamePlayerPrefs::GetLocalize() != "vn" || root.Name() == "LogConsole") return;
    const std::set<std::string> known = VietnameseWords();
    for (const Label* label : root.GetComponentsInChildren<Label>())
        for (const std::string& word : PlainWords(label->GetText()))
            if (!word.starts_with("guest") && !known.contains(word))
                complaints.push_back(NameOf(*label->GetObject()) + " says \"" + word + "\", which is no Vietnamese");
}

// A button's words are their own key. Those with a name are filled by code.
void CheckButtons(const Object& root, Lines& complaints) {
    for (const FixedWords* words : root.GetComponentsInChildren<FixedWords>()) {
        const Object& element = *words->GetObject();
        const bool isFixed = ToLower(Text(element.Name())) == "text" && !PlainWords(words->name_code).empty();
        if (isFixed && words->GetComponentInParent<Button>() && !LanguageUtils::CheckExist(words->name_code))
            complaints.push_back(NameOf(element) + " says '" + words->name_code +
                                 "', which assets/tables/texts/ lacks");
    }
}

bool IsScreen(const std::string& path, const Object& original) {
    return path.starts_with("Scenes/") || (original.GetComponent<Canvas>() && IsOnScreen(original));
}

}

Inspector::Inspector() {
    s_Logged.clear();
    Log::SetSink(Listen);
}
Inspector::~Inspector() { Log::SetSink(nullptr); }

std::string_view Inspector::ClassOf(const Component& component) {
    const char* name = component.GetRecord().name;
    return name ? name : "";
}

Object* Inspector::Find(std::string_view screen) {
    for (const Object* root : {World::Get().Scene(), World::Get().Persistent()})
        for (const Component* component : root->GetComponentsInChildren<Component>())
            if (ClassOf(*component) == screen) return component->GetObject();
    return nullptr;
}

Lines Inspector::Complaints(std::string_view screen) {
    Lines complaints = std::exchange(s_Logged, {});
    Object* shown = Find(screen);
    if (!shown) {
        complaints.push_back(std::string(screen) + " isn't shown");
        return complaints;
    }
    m_Seen.emplace(screen);
    std::vector<Object*> parts{shown};
    if (Object* header = Find("UIHeader"); header && header != shown) {
        const Object* top = Finger::WhatCovers(*ButtonsOf(*header).at(0));
        if (top && top->IsBelow(*header)) parts.push_back(header);
    }
    std::vector<const Object*> buttons;
    for (Object* part : parts) {
        std::ranges::copy(CheckLayout(*part), std::back_inserter(complaints));
        std::ranges::copy(ButtonsOf(*part), std::back_inserter(buttons));
        for (const Object* button : ButtonsOf(*part)) CheckFingertip(*button, complaints);
        CheckWidths(*part, complaints);
        CheckLanguage(*part, complaints);
        CheckButtons(*part, complaints);
    }
    CheckOverlaps(buttons, complaints);
    return complaints;
}

Lines Inspector::NotAmong(const Screens& screens) {
    Lines missed;
    for (const std::string& path : Templates::All()) {
        const Object* original = Resources::LoadTemplate(path);
        const auto isSeen = [&](const auto& component) { return screens.contains(ClassOf(*component)); };
        if (original && IsScreen(path, *original) && std::ranges::none_of(original->Components(), isSeen))
            missed.push_back(path);
    }
    return missed;
}
