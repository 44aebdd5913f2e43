/*
 * Turns the text of a template into a tree of nodes, one line to a node, with the indentation
 * deciding the parent. Parse cuts off a line, lets a LineReader fill a fresh node from its words,
 * then hangs that node below the nearest earlier line with a smaller indent. Mistakes don't stop
 * the work: they are added to the caller's problems with file and line number, and reading goes
 * on. The word tables decide what counts as a kind or a flag, while the key of a setting is taken
 * as it comes.
 */
#include "engine/templates/Parser.h"

#include <algorithm>

#include "engine/reflect/Reflect.h"
#include "engine/templates/Names.h"

namespace {

constexpr std::string_view kKinds[] = {"row",  "col",   "grid",   "flow",   "cols",   "free",  "panel", "card",
                                       "text", "image", "button", "toggle", "slider", "input", "list",  "bar",
                                       "gap",  "dot",   "rect",   "canvas", "object", "+"};
// "canvas" is a kind as well as a flag. TakeWord tells them apart by position: as the first word
// it is the kind, later on it is a flag.
constexpr std::string_view kFlags[] = {"hidden",  "grow",   "wrap",   "fill",  "disabled", "scroll",
                                       "stretch", "spread", "canvas", "world", "through",  "safe"};
constexpr std::string_view kKeys[] = {"at",     "x",     "y",     "w",        "h",     "size",    "font",  "color",
                                      "align",  "style", "icon",  "gap",      "pad",   "cell",    "cols",  "value",
                                      "sample", "of",    "order", "rarity",   "max",   "justify", "empty", "radius",
                                      "layer",  "tag",   "scale", "rotation", "frame", "picture", "close"};

template <class Table>
bool IsIn(const Table& table, std::string_view word) {
    return std::find(std::begin(table), std::end(table), word) != std::end(table);
}
template <class Table>
std::vector<std::string_view> All(const Table& table) {
    return {std::begin(table), std::end(table)};
}

// Reads the words of one line into a node.
class LineReader {
public:
    LineReader(std::string_view line, TemplateNode& node, Problems& problems)
        : m_Rest(line), m_Node(node), m_Problems(problems) {}

    void Read() {
        // Each branch takes at least one character off m_Rest, which is what ends this loop. A #
        // starts a comment only where a word could start; inside a word or a quoted text it is an
        // ordinary character.
        for (SkipSpaces(); !m_Rest.empty() && m_Rest[0] != '#'; SkipSpaces()) {
            if (m_Rest[0] == '"')
                m_Node.text = TakeQuoted();
            else if (m_Rest.starts_with("->"))
                TakeHandler();
            else
                TakeWord();
        }
    }

private:
    void Fail(const std::string& what) {
        m_Problems.push_back(m_Node.file + ":" + std::to_string(m_Node.line) + ": " + what);
    }
    // The \r counts as a space, so files with Windows line ends read the same. When nothing but
    // spaces is left, find_first_not_of gives npos and min turns that into the whole rest.
    void SkipSpaces() { m_Rest.remove_prefix(std::min(m_Rest.find_first_not_of(" \r"), m_Rest.size())); }
    // Takes everything before the first of the given characters, or the whole rest if there is
    // none. The character itself stays in m_Rest, so that the caller can look at it.
    std::string Take(std::string_view until) {
        const std::size_t end = std::min(m_Rest.find_first_of(until), m_Rest.size());
        std::string taken(m_Rest.substr(0, end));
        m_Rest.remove_prefix(end);
        return taken;
    }

    std::string TakeQuoted() {
        std::string text;
        m_Rest.remove_prefix(1);
        for (; !m_Rest.empty() && m_Rest[0] != '"'; m_Rest.remove_prefix(1)) {
            // A backslash as the very last character has nothing to escape and is kept as it is.
            // Otherwise \n becomes a line break, and any other escaped character stands for
            // itself, which is how \" gets into a text.
            const bool isEscaped = m_Rest[0] == '\\' && m_Rest.size() > 1;
            if (isEscaped) m_Rest.remove_prefix(1);
            text += isEscaped && m_Rest[0] == 'n' ? '\n' : m_Rest[0];
        }
        if (m_Rest.empty())
            Fail("the text has no closing quote");
        else
            m_Rest.remove_prefix(1);
        return text;
    }

    void TakeHandler() {
        m_Rest.remove_prefix(2);
        SkipSpaces();
        m_Node.handler = Take(" (\r");
        if (!m_Rest.starts_with('(')) return;
        m_Rest.remove_prefix(1);
        m_Node.argument = Take(")");
        // Without a closing bracket the argument has taken the whole rest, so there may be nothing
        // left to remove. For `-> Buy(3)` the handler is "Buy" and the argument "3".
        m_Rest.remove_prefix(std::min<std::size_t>(1, m_Rest.size()));
    }

    void TakeWord() {
        const std::string word = Take(" =\r");
        if (m_Rest.starts_with('=')) {
            m_Rest.remove_prefix(1);
            const std::string value = m_Rest.starts_with('"') ? TakeQuoted() : Take(" \r");
            return TakeSetting(word, value);
        }
        // Settings have returned before this and don't count as words, so a kind may still follow
        // them.
        m_Words++;
        if (m_Words == 1 && TemplateParser::IsKind(word))
            m_Node.kind = word;
        else if (m_Words > 1 && IsIn(kFlags, word))
            m_Node.settings[word] = "1";
        else if (m_Node.name.empty())
            m_Node.name = word;
        else
            Fail("unexpected word '" + word + "'" + TemplateNames::Likely(word, All(kFlags)));
    }

    void TakeSetting(const std::string& key, const std::string& value) {
        if (key != "size") {
            m_Node.settings[key] = value;
            return;
        }
        // Splits at the first x: size=40x20 is stored as w=40 and h=20, and no "size" is left in
        // the settings. Whether the halves are numbers isn't checked here.
        const std::size_t x = value.find('x');
        if (x == std::string::npos) return Fail("size wants WIDTHxHEIGHT");
        m_Node.settings["w"] = value.substr(0, x);
        m_Node.settings["h"] = value.substr(x + 1);
    }

    std::string_view m_Rest;
    TemplateNode& m_Node;
    Problems& m_Problems;
    int m_Words = 0;
};

struct Open {
    std::size_t indent;
    TemplateNode* node;
};

}

bool TemplateParser::IsKind(std::string_view word) { return IsIn(kKinds, word) || reflect::Register::Find(word); }
std::vector<std::string_view> TemplateParser::Kinds() { return All(kKinds); }
std::vector<std::string_view> TemplateParser::Keys() { return All(kKeys); }
std::vector<std::string_view> TemplateParser::Flags() { return All(kFlags); }

TemplateNodePtr TemplateParser::Parse(std::string_view text, const std::string& file, Problems& problems) {
    TemplateNodePtr root;
    std::vector<Open> open; // the lines that may still get children
    int number = 0;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = text.substr(0, end);
        // The last line may end without a line break; min keeps the step within the text.
        text.remove_prefix(std::min(end + 1, text.size()));
        number++;
        const std::size_t indent = line.find_first_not_of(" \r");
        // Empty lines and comments are skipped after number has been raised, so problems still
        // name the right line.
        if (indent == std::string_view::npos || line[indent] == '#') continue;

        auto node = std::make_unique<TemplateNode>();
        node->file = file;
        node->line = number;
        const auto fail = [&](const char* what) {
            problems.push_back(file + ":" + std::to_string(number) + ": " + what);
        };
        if (line[indent] == '\t') {
            fail("indent with spaces, not tabs");
            continue;
        }
        LineReader(line, *node, problems).Read();
        while (!open.empty() && open.back().indent >= indent) open.pop_back();
        // Only the root may have no parent. Once a line has emptied the stack, nothing is pushed
        // any more, so the lines after it are reported too, however far they are indented.
        if (root && open.empty()) {
            fail("indent this line below the first one");
            continue;
        }
        // The node itself stays where it is when its unique_ptr moves into the tree, so this
        // pointer remains good for the stack.
        TemplateNode* added = node.get();
        if (root)
            open.back().node->children.push_back(std::move(node));
        else
            root = std::move(node);
        // With indents 0, 2, 4, 2 the fourth line has removed the 4 and the first 2 from the
        // stack, and so becomes a second child of the root.
        open.push_back({indent, added});
    }
    return root;
}
