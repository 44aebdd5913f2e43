#include "engine/figures/PaintAhead.h"

#include "engine/draw/DrawnPictures.h"
#include "engine/draw/Painters.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/FigurePictures.h"
#include "engine/figures/Portrait.h"

namespace {

constexpr std::chrono::milliseconds kShareOfFrame{5};

void OrderFigure(const std::string& name) {
    const figures::Figure& figure = *figures::FigureLibrary::Get().FindFigure(name);
    World::Get().Module<figures::FigurePictures>().Of(figure);
    if (figure.isHero) Portrait(name);
}

// Only the main thread may read figures and drawings, so their orders are spread over frames.
class Orders {
public:
    Orders() {
        for (const std::string& path : DrawnPictures::Paths()) m_Open.push_back([path] { DrawnPictures::Find(path); });
        for (const std::string& name : figures::FigureLibrary::Get().FigureNames())
            m_Open.push_back([name] { OrderFigure(name); });
        World::Get().On(Phase::Input, [this] { GiveSome(); });
    }

private:
    void GiveSome() {
        const auto end = std::chrono::steady_clock::now() + kShareOfFrame;
        for (; !m_Open.empty() && std::chrono::steady_clock::now() < end; m_Open.pop_front())
            World::Guard("painting ahead", m_Open.front());
    }

    std::deque<std::function<void()>> m_Open;
};

}

void PaintAhead() {
    Painters::Get().Start();
    World::Get().Module<Orders>();
}
