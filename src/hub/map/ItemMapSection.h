#pragma once
#include <functional>

#include "engine/ui/UI.h"

// A section on the map above the mission panels.
class ItemMapSection : public Component {
    COMPONENT(ItemMapSection)
public:
    Text name_code;
    bool isLock = false;
    std::function<void(const Text& section)> OnClickSection;

    static int UnlockLevel(const Text& section); // of the player

    void UpdateUI();
    void SetSelected(const Text& section);
    void ShowNotice(bool isShow);
    void OnClick();

private:
    bool CheckLock() const;
    void SetAlpha(float alpha);

    Ref<Object> imgLock;
    Ref<Label> txtName;
    Ref<Image> imgMap;
    bool ignore_lock = false;
};
