#pragma once

// The roar of one flame. All that burn share a loop, which ends with the last of them.
class FlameSound {
public:
    void Start();
    void Stop(); // its owner's end has to call it, too

private:
    bool m_IsOn = false;
};
