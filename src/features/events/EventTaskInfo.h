#pragma once
#include "data/records/FeatureConfig.h"
#include "data/records/PlayerFeatures.h"
#include "engine/ui/UI.h"

class Token;

// One task of an event, with the buttons that can advance it now.
class EventTaskInfo : public Component {
    COMPONENT(EventTaskInfo)
public:
    Ref<Label> txtName;
    Ref<Token> token;
    std::function<void(const DBEventTask&)> OnClickTask, OnClickAdsAction, OnClickPassRuby;
    std::function<void(const Text& go_to)> ClickGoToAction;

    void UpdateTask(const Row<DBEventTask>& task, const Row<DBPlayerEventTask>& progress);

private:
    void ShowShortcuts(bool isOpen);
    void OnClick() { OnClickTask(*m_Task); }
    void OnClickAds() { OnClickAdsAction(*m_Task); }
    void OnClickRuby() { OnClickPassRuby(*m_Task); }
    void ClickGoto();

    Ref<Label> txtDesc, txtRuby, txtUnlock;
    Ref<Image> bg, bg_reward, m_ImgAction;
    Ref<Object> bg_selected, btnGoto, iconClaim, btnAds, btnRuby, btnClaim, lockHolder;
    Row<DBEventTask> m_Task;
};

// The picture of a counted action, for events and the battle pass. An unknown action leaves the image as it is.
void ShowActionPicture(Image& image, const Text& action);
