#pragma once
#include "engine/ui/UI.h"

enum class StartType { Normal, BoolArray };

// A row of stars, as many as are lit or one flag for each. They are as large as the row is high.
class Star : public Component {
    COMPONENT(Star)
public:
    StartType type = StartType::Normal;
    bool HIDE_INACTIVE_STAR = false;

    void ChangeStar(int count);
    void ChangeStar(const std::vector<bool>& flags);
    void ClickStar(int index);
    int GetNumActive() const;
    void UpdateStar() { ChangeStar(num_star); }

protected:
    void OnStart() override;

private:
    void ShowStars(const std::vector<bool>& lit);

    int num_star = 0, max_star = 5;
    std::vector<bool> values = std::vector<bool>(5);
    bool userCanChange = false; // a press on one of the flags lights all up to it
};

// A row of stars that the template has made.
// Nothing uses it yet.
class UIStar : public Component {
    COMPONENT(UIStar)
public:
    int m_MaxStar = 5, m_NumberStar = 1;

    void SetStar(int count, int maximum);
    void Normalize();
    void UpdateUI();

private:
    List<Ref<Object>> m_ListStar;
};
