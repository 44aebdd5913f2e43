#pragma once
#include "heroes/body/CharacterBase.h"

class Image;

// A bar whose second fill drains after the first one: health over somebody's head, a boss's, a wave's progress.
class BloodBar : public Component {
    COMPONENT(BloodBar)
public:
    static constexpr Color COLOR_TEAM_A{49 / 255.0f, 1, 0, 1}, COLOR_TEAM_B{1, 37 / 255.0f, 0, 1};

    Ref<Image> m_ImgMainProgress, m_ImgSubProgress;
    float m_Value = 1; // a share

    void SetValue(float value, bool isTrailing);
    void SetColor(PlayTeam team);
    void Show();
    void Hide();

protected:
    void OnCreate() override;

private:
    void UpdateSubPrg();
    Routine IDrain(float speed);

    bool m_HideWhenNoValue = true;
    Vec2 m_FirstScale{1, 1};
    RoutineId m_Drain;
};
