#pragma once
#include <vector>

#include "engine/draw/Batch.h"
#include "engine/ui/layout/Canvas.h"
#include "engine/ui/layout/ElementWalk.h"
#include "engine/ui/widgets/Graphic.h"

// All live canvases of a world: it lays them out, draws them and finds what is under a finger.
class Canvases {
public:
    Canvases();
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);

    void Layout();
    void Draw(Batch& batch);
    template <class Visitor>
    void Visit(Visitor& visitor) { // all elements on the screen, lowest first
        for (const Canvas* canvas : InOrder())
            WalkElements(*canvas->GetObject(), ElementState::Above(*canvas->GetObject()), visitor);
    }
    Object* TopAt(Vec2 point); // the uppermost element that takes hits there
    static bool TakesHits(const Object& element);
    static bool IsBelow(const Component& a, const Component& b); // by the canvases that they are on, or that they have

private:
    std::vector<Canvas*> InOrder(); // lowest first, without those in the world
    const std::vector<Ref<Canvas>>& Outermost();

    std::vector<Ref<Canvas>> m_All;
    std::vector<Ref<Canvas>> m_Outermost;          // those that lie in no other one
    std::optional<std::uint64_t> m_OutermostSince; // as long as Object::ParentChanges() is this
    bool m_HasNew = false;                         // one that appeared after the layout is laid out before it is drawn
};
