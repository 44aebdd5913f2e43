#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace reflect {
struct Record;
}

// What went wrong in a template file, as "file:line: what".
using Problems = std::vector<std::string>;

// One line of a template file: `[kind] name "text" key=value flag -> Handler(argument)`.
struct TemplateNode {
    std::string kind, name;
    std::optional<std::string> text;
    std::string handler, argument;
    std::map<std::string, std::string, std::less<>> settings; // a flag is "1"
    std::vector<std::unique_ptr<TemplateNode>> children;
    std::string file;
    int line = 0;                          // 0: the builder added it
    const reflect::Record* type = nullptr; // the component that it names
    bool isResolved = false;

    using Settings = std::map<std::string, std::string, std::less<>>;
    static std::unique_ptr<TemplateNode> Make(std::string kind, std::string name = "", Settings settings = {},
                                              std::optional<std::string> text = {});

    bool Has(std::string_view key) const { return settings.contains(key); }
    std::string Get(std::string_view key, std::string_view otherwise = "") const;
    TemplateNode& Set(std::string key, std::string value = "1");
    TemplateNode& Default(std::string key, std::string value = "1"); // unless the file says it
    void Drop(std::string_view key);
    TemplateNode* Add(std::unique_ptr<TemplateNode> child);
    void TakeOver(TemplateNode& from); // what is said later or further outside wins
};
using TemplateNodePtr = std::unique_ptr<TemplateNode>;
