#pragma once
#include "data/records/MissionConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// A challenge, and what it still has to give in this period.
class PopupChallengeMission : public SingletonPopup<PopupChallengeMission> {
    COMPONENT(PopupChallengeMission)
public:
    using PopupBase::Show;
    using Play = std::function<void(const Row<DBChallengeMission>&)>;

    void Show(const Row<DBChallengeMission>& mission, Play onPlay);
    void ClickPlay();

    static void OpenHeroRoom(const Row<DBChallengeMission>& mission); // where it is started

private:
    Ref<Label> txtName, txtDesc;
    Ref<Image> img;
    Ref<Object> listRewards;
    Play OnClickPlay;
    Row<DBChallengeMission> _challengeMission;
};
