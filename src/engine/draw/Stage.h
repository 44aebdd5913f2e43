#pragma once
#include "engine/draw/FrameBatch.h"

class Camera;

// Puts the world and its canvases on the screen at the end of each frame. Headless it draws only what is captured.
class Stage {
public:
    Stage();
    static Stage& Get() { return World::Get().Module<Stage>(); }

    void OnCanvases(std::function<void(Batch&)> draw) { m_Canvases.push_back(std::move(draw)); }
    void BeforeDrawing(std::function<void(bool isSceneNew)> prepare) { m_Prepare = std::move(prepare); }
    void Capture(std::function<void(const Pixels&)> take) { m_Captures.push_back(std::move(take)); }
    void Hide(bool on) { m_IsHidden = on; } // for frames that nobody will see
    void SkipFrame();                       // while a new scene starts: the last picture stays, and captures wait
    float Overdraw();                       // how many times a frame would paint the canvas now; it draws nothing

    std::vector<Ref<Camera>> cameras;

private:
    void DrawFrame();
    bool IsHeldBack();
    void Gather();
    void DrawWorld(const Camera& camera);
    void TellCaptures();

    FrameBatch m_Batch;
    std::function<void(bool)> m_Prepare;
    std::vector<std::function<void(Batch&)>> m_Canvases;
    std::vector<std::function<void(const Pixels&)>> m_Captures;
    bool m_IsHidden = false, m_IsSkipped = false, m_IsSceneNew = false;
    int m_HeldBack = 0; // frames in a row
};
