#pragma once
#include "data/models/ActModel.h"
#include "engine/ui/UI.h"

// A button of the act list: an act, or with `act_number` 0 whatever `button_name` says.
class ItemAct : public Component {
    COMPONENT(ItemAct)
public:
    int act_number = 0;
    Ref<Label> txtName;
    Shared<ActModel> m_ActModel;
    std::function<void(const ActModel&)> OnClickActModel;
    std::function<void(const Text&)> OnClickButtonName;

    void SetActModel(Shared<ActModel> actModel) { m_ActModel = std::move(actModel); }
    void UpdateUI();
    void OnClickAct();

private:
    Text button_name = "none";
    Ref<Label> txtNumber;
    Ref<Button> btnAct;
};

// An act as a row of a list.
// Nothing uses it yet.
class ItemActList : public Component {
    COMPONENT(ItemActList)
public:
    Ref<Label> txtName;
    Ref<Image> imgAct;
    Ref<Object> imgSelected;
    std::function<void(int)> OnSelectAct;

    void SetAct(Shared<ActModel> act);
    void UpdateSelected(int actId);
    void OnClick();

private:
    Shared<ActModel> _actModel;
};
