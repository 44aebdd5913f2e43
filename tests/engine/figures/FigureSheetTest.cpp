#include <gtest/gtest.h>

#include <fstream>

#include "engine/draw/Camera.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Font.h"
#include "engine/draw/Screen.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Skeleton.h"

namespace {

constexpr Color kPaper = Color::Hex(0xd6cdc4), kInk = Color::Hex(0x3c283c);

// Figures in rows, each with a name. With PICTURES=FOLDER in the environment the sheets are saved there, for eyes;
// FIGURE=NAME chooses whose animations they show.
class Sheet {
public:
    Sheet(int columns, int rows) : m_Columns(columns), m_Rows(rows) {
        m_Camera->m_Background = kPaper;
        m_Camera->m_OrthographicSize = 5;
    }

    Skeleton& Add(const std::string& figure, const std::string& caption) {
        const Vec2 cell{Screen::Canvas().x / m_Columns, Screen::Canvas().y / m_Rows};
        const int row = m_Cells / m_Columns, column = m_Cells % m_Columns;
        m_Cells++;
        const Rect area{column * cell.x, Screen::Canvas().y - (row + 1) * cell.y, cell.x, cell.y};
        Skeleton* skeleton = Object::Create(figure)->AddComponent<Skeleton>();
        skeleton->SetFigure(figure);
        skeleton->SetPosition(m_Camera->ScreenToWorld({area.Center().x, area.y + 8}));
        skeleton->GetObject()->SetLocalScale(std::min(1.0f, cell.y / 150));
        m_Captions.emplace_back(caption, area);
        return *skeleton;
    }

    // The cells that show nothing.
    std::vector<std::string> Draw(const std::string& name) {
        Pixels pixels;
        Draw::OnCanvases([this](Batch& batch) {
            for (auto& [caption, area] : m_Captions)
                Font::Draw(batch, Affine{}, {area.x + 4, area.Top() - 12}, caption, 12, kInk);
        });
        Screen::Capture([&](const Pixels& taken) { pixels = taken; });
        m_World.Frame(0);
        if (const char* folder = std::getenv("PICTURES"))
            std::ofstream(std::string(folder) + "/" + name + ".png", std::ios::binary) << pixels.ToPng();
        std::vector<std::string> empty;
        for (auto& [caption, area] : m_Captions)
            if (CountInked(pixels, area) < 20) empty.push_back(caption);
        return empty;
    }

private:
    static int CountInked(const Pixels& pixels, Rect area) {
        int count = 0;
        for (int y = static_cast<int>(area.y); y < area.Top() - 20; y++)
            for (int x = static_cast<int>(area.x); x < area.Right(); x++)
                count += pixels.argb[(pixels.height - 1 - y) * pixels.width + x] != 0xffd6cdc4;
        return count;
    }

    World m_World;
    Camera* m_Camera = Object::Create("camera")->AddComponent<Camera>();
    int m_Columns, m_Rows, m_Cells = 0;
    std::vector<std::pair<std::string, Rect>> m_Captions;
};

TEST(FigureSheet, EveryFigureShowsSomething) {
    auto& library = figures::FigureLibrary::Get();
    std::vector<std::pair<std::string, const char*>> cells;
    for (const std::string& figure : library.FigureNames())
        for (const char* animation : {"idle", "run", "attack"})
            if (library.FindFigure(figure)->FindAnimation(animation)) cells.emplace_back(figure, animation);
    constexpr std::size_t kColumns = 12, kRows = 7, kOnASheet = kColumns * kRows;
    for (std::size_t first = 0; first < cells.size(); first += kOnASheet) {
        Sheet sheet(kColumns, kRows);
        for (std::size_t i = first; i < std::min(first + kOnASheet, cells.size()); i++) {
            const auto& [figure, animation] = cells[i];
            Skeleton& skeleton = sheet.Add(figure, figure + " " + animation);
            skeleton.SetAnimation(0, "idle", true);
            skeleton.SetAnimation(1, animation, false).mixSeconds = 0;
            skeleton.Update(skeleton.AnimationLength(animation) * 0.4f);
        }
        EXPECT_EQ(sheet.Draw("figures_" + std::to_string(first / kOnASheet + 1)), std::vector<std::string>());
    }
}

TEST(FigureSheet, EveryAnimationShowsSomething) {
    const char* chosen = std::getenv("FIGURE");
    const std::string figure = chosen ? chosen : "Mia";
    const auto& animations = figures::FigureLibrary::Get().FindFigure(figure)->animations;
    Sheet sheet(12, static_cast<int>(animations.size() + 2) / 3); // four cells for each
    for (const auto& [name, clip] : animations)
        for (const float at : {0.2f, 0.45f, 0.7f, 0.95f}) {
            Skeleton& skeleton = sheet.Add(figure, name);
            skeleton.SetAnimation(0, "idle", true);
            skeleton.SetAnimation(name == "die" ? 0 : 1, name, false).mixSeconds = 0;
            skeleton.Update(clip.seconds * at);
        }
    EXPECT_EQ(sheet.Draw("animations"), std::vector<std::string>());
}

}
