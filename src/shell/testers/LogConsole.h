#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// The last lines of the log, on the screen. It follows the newest unless the tester has scrolled back.
class LogConsole : public SingletonObject<LogConsole> {
    COMPONENT(LogConsole)
public:
    Ref<ScrollView> m_Scroll;

    static LogConsole* getInstance();

protected:
    void OnUpdate() override;

private:
    static constexpr int kLayoutFrames = 3; // until new lines have their places

    Ref<Label> m_Lines;
    std::uint64_t m_Count = 0; // of the lines that were logged when it last looked
    int m_FramesToFollow = kLayoutFrames;
};
