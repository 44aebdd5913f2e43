#include "shell/testers/LogConsole.h"

#include "engine/core/RecentLog.h"

REFLECT_COMPONENT(LogConsole, Component, FIELDS(m_Lines, m_Scroll), METHODS())

static std::string Colored(const RecentLog::Line& line) {
    constexpr const char* kColors[] = {"#ffffff", "#ffcf4a", "#ff6a6a"};
    return std::string("<color=") + kColors[static_cast<int>(line.level)] + ">" + Label::Escape(line.text) + "</color>";
}

LogConsole* LogConsole::getInstance() { return SingletonObject::getInstance("Prefabs/Test/LogConsole", "LogConsole"); }

void LogConsole::OnUpdate() {
    constexpr float kAtTheEnd = 0.99f;
    if (m_FramesToFollow > 0) {
        m_FramesToFollow--;
        m_Scroll->ScrollTo(1);
    }
    const std::uint64_t count = RecentLog::Count();
    if (std::exchange(m_Count, count) == count) return;
    if (m_Scroll->Overflow().y <= 0 || m_Scroll->Fraction() >= kAtTheEnd) m_FramesToFollow = kLayoutFrames;
    std::string text;
    for (const auto& line : RecentLog::Lines()) text += (text.empty() ? "" : "\n") + Colored(line);
    m_Lines->SetText(text);
}
