#pragma once
#include "engine/core/Object.h"

// Three copies of one picture in a row, which pass to the left for ever: the one that has left joins at the end.
class ScrollBG : public Component {
    COMPONENT(ScrollBG)
public:
    float m_LeftPos = -100; // where a copy has left
    float m_Range = 100;    // the width of one
    float m_MoveSpeed = 15;
    Ref<Object> m_Instance0, m_Instance1, m_Instance2; // the last two are made when missing

    void StartRolling();

protected:
    void OnCreate() override;
    void OnStart() override { StartRolling(); }
    void OnUpdate() override;

private:
    void Place(Ref<Object>& copy, int number);

    Vec2 m_FirstPos;
    Ref<Object> m_LastInstance; // the rightmost; none before they roll
};
