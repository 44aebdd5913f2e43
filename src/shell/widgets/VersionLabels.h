#pragma once
#include "engine/ui/UI.h"

// Who plays, which version and with which configuration; in a test build also what testers want to know.
class AppVersionLabel : public Component {
    COMPONENT(AppVersionLabel)
protected:
    void OnStart() override;

private:
    Ref<Label> text;
};

// "v.1"
class LbVersion : public Component {
    COMPONENT(LbVersion)
public:
    void UpdateVersion();

protected:
    void OnCreate() override { UpdateVersion(); }

private:
    Ref<Label> lbVersion; // else the one on its own object
};
