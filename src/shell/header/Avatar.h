#pragma once
#include "data/models/PlayerMedalModel.h"
#include "engine/ui/UI.h"

// A player's picture, with the medal that they wear.
class Avatar : public Component {
    COMPONENT(Avatar)
public:
    Ref<Image> image, medal;

    void LoadAvatar(const Text& url); // the template's picture until it is here, and without an address
    void LoadDefault();
    void SetMedal(int medalId); // 0 or below: none
};

// A medal in a list of them.
class MedalItem : public Component {
    COMPONENT(MedalItem)
public:
    Ref<Image> imgMedal;
    Ref<Label> txtName;
    std::function<void(const PlayerMedalModel&)> OnClickMedal;

    void SetMedal(const PlayerMedalModel& medal);

private:
    void OnClick();

    Ref<Image> imgLock;
    PlayerMedalModel _medalModel;
};
