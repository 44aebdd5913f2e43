#pragma once
#include "engine/core/Object.h"

class Skeleton;

// Something big goes up in flames: a series of explosions, then the last one.
class FXBoomSeri : public Component {
    COMPONENT(FXBoomSeri)
public:
    List<Ref<Skeleton>> m_ListBoomFX;
    Ref<Skeleton> m_LastBoomFX;

    void DoBoom();
    void DoLastBoom();

protected:
    void OnStart() override;

private:
    Routine IBoom(Ref<Skeleton> explosion, float after);
    void Explode(Skeleton& explosion) const;

    Ref<Object> m_BoomFXParent;
    float m_TotalTime = 2;     // of the series
    float m_DelayLastBoom = 2; // from the start
    bool NEED_SHAKE_CAM = true;
};
