/*
 * Keeps the last health share it was given, 1 being full, and shows it through one image.
 */
#pragma once
#include "heroes/CharacterBase.h"

class Image;

// A health bar.
class BloodBar : public Component {
    COMPONENT(BloodBar)
public:
    Ref<Image> m_ImgMainProgress;
    float m_Value = 1;

    void SetValue(float value, bool isTrailing);
    void SetColor(PlayTeam team);
    void Show();
    void Hide();
};
