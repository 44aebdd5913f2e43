#pragma once
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "services/analytics/Analytics.h"

// The events that the analytics heard of since the last time that a test asked.
class ToldEvents {
public:
    ToldEvents() {
        Analytics::Flush();
        const std::string file = Resources::PersistentFolder() + "/" + Analytics::FILE_NAME;
        for (const std::string& line : Pieces(Files::Read(file).value_or(""), '\n'))
            if (line.starts_with(R"({"event":)")) m_Events.push_back(json::Node::Parse(line));
        std::filesystem::remove(file);
    }
    std::string Names() const { // in their order, with blanks between
        std::string names;
        for (const json::Node& event : m_Events) names += (names.empty() ? "" : " ") + event["event"].AsText();
        return names;
    }
    std::ptrdiff_t Count(std::string_view name) const {
        return std::ranges::count_if(m_Events,
                                     [&](const json::Node& event) { return event["event"].AsText() == name; });
    }
    std::string ParametersOf(std::string_view name) const { // of the first one, as JSON
        for (const json::Node& event : m_Events)
            if (event["event"].AsText() == name) return event["value"].Write();
        return "not told";
    }

private:
    std::vector<json::Node> m_Events;
};
