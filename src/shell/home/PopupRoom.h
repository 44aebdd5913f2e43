#pragma once
#include "backend/records/FeatureResponses.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class FillBar;
class Skeleton;

// One room's build at full size, with the same buttons as its tile.
class PanelRoomUpgrade : public Component {
    COMPONENT(PanelRoomUpgrade)
public:
    Ref<Button> btnComplete;
    int roomId = 0; // HomeRoom
    std::function<void(const DBPlayerRoom&)> OnRoomChanged;

    void SetRoom(int id);

protected:
    void OnUpdate() override;

private:
    void ShowBuild();
    void OnClickUpgrade();
    void OnclickRuby() { Finish("ruby"); }
    void OnClickComplete() { Finish("normal"); }
    void OnclickAds();
    void Finish(const Text& openType);
    void OnAnswer(const UpgradeRoomResponse& answer);

    Ref<Label> txtRoomNameNormal, txtRoomNameUpgrading, txtDesc, txtRuby, txtGold, txtAds, txtUpgrade;
    Ref<Object> titleNormal, titleUpgrading;
    Ref<FillBar> fillBar;
    Ref<Button> btnRuby, btnWatchAds, btnUpgrade;
    Ref<Skeleton> roomAnim;
    double m_NextLook = 0; // real seconds
};

class PopupRoom : public SingletonPopup<PopupRoom> {
    COMPONENT(PopupRoom)
public:
    using PopupBase::Show;
    void Show(int roomId, std::function<void(const DBPlayerRoom&)> onChanged);

private:
    Ref<PanelRoomUpgrade> m_PanelRoomUpgrade;
};
