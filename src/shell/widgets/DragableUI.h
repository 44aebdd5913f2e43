#pragma once
#include <functional>

#include "engine/ui/UI.h"

// A floating button. Dragged and let go, it slides to the nearest edge of its parent, also in a pause.
class DragableUI : public Component {
    COMPONENT(DragableUI)
public:
    std::function<void()> m_OnClick;

    void UpdatePosition();

protected:
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;

private:
    bool isPopupBeingDragged = false;
    std::uint64_t m_Snap = 0;
};
