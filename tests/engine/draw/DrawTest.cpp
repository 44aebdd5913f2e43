/*
 * Draws small scenes and checks the colours of the captured pixels. A test sets up sprites,
 * canvases or text, calls Shoot for one frame, which leaves its pixels in shown, and reads them
 * through At in canvas units with y pointing up. The pixels in shown stay those of the last shot
 * until the next one. The last two tests need no world and check reading PNG data and loading
 * pictures by name.
 */
#include <gtest/gtest.h>

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Font.h"
#include "engine/draw/Painters.h"
#include "engine/draw/Renderers.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScrollingSprite.h"
#include "engine/draw/Stage.h"
#include "engine/ui/UI.h"

namespace {

constexpr std::uint32_t kRed = 0xffff0000, kGreen = 0xff00ff00, kBlue = 0xff0000ff, kWhite = 0xffffffff;
constexpr std::uint32_t kBlack = 0xff000000;

// The canvas is 1136 x 640 here and a world unit is 64 of its units; the world's origin lies at 568, 320.
class Drawing : public ::testing::Test {
protected:
    Drawing() { camera->m_Background = {0, 0, 0}; }
    void Shoot() {
        // The request must come before the frame, as it is that frame which hands over the pixels.
        Screen::Capture([this](const Pixels& pixels) { shown = pixels; });
        world.Frame(1.0 / 60);
    }
    std::uint32_t At(Vec2 canvas) const {
        // Rows are stored from the top and canvas y counts from the bottom: with 640 rows, y = 380
        // is row 259.
        const int row = shown.height - 1 - static_cast<int>(canvas.y);
        return shown.argb.at(static_cast<std::size_t>(row) * shown.width + static_cast<int>(canvas.x));
    }
    SpriteRenderer* Sprite(Vec2 position, Vec2 size, PictureRef picture) {
        auto* sprite = Object::Create("sprite")->AddComponent<SpriteRenderer>();
        sprite->SetPosition(position);
        sprite->SetPicture(std::move(picture));
        sprite->m_Size = size;
        return sprite;
    }
    // What a canvas would draw.
    static void Quad(Batch& batch, Rect target, const Picture& picture, Rect part = {0, 0, 1, 1}) {
        batch.Quad(picture, Affine{}, target, Color{}, part);
    }

    // Red and green above, blue and white below.
    static Pixels Quarters() {
        Pixels pixels{32, 32, {}};
        for (int y = 0; y < 32; y++)
            for (int x = 0; x < 32; x++)
                pixels.argb.push_back(y < 16 ? x < 16 ? kRed : kGreen : x < 16 ? kBlue : kWhite);
        return pixels;
    }

    World world;
    Camera* camera = Object::Create("camera")->AddComponent<Camera>();
    Pixels shown;
    PictureRef white = Picture::White();
    PictureRef quarters = Picture::FromPixels(Quarters());
};

TEST_F(Drawing, APictureGrowsWithItsWindow) {
    Sprite({0, 0}, {100, 100}, white);
    // The sprite is far larger than the window, so every pixel must be white; the first size comes
    // again at the end, so growing and shrinking are both tried.
    for (const Vec2 window : {Screen::kReference, Vec2{1600, 720}, Vec2{1024, 768}, Screen::kReference}) {
        Screen::SetHeadlessSize(window);
        Shoot();
        EXPECT_EQ(std::ranges::count(shown.argb, kWhite), window.x * window.y) << window.x;
    }
}

TEST_F(Drawing, ShowsTheWorldThroughTheCamera) {
    Sprite({1, 0}, {2, 2}, quarters);
    Sprite({-4, 0}, {2, 2}, quarters)->m_FlipX = true;
    // A quarter turn to the left brings the red upper left corner to the lower left, where the
    // table looks at {508, 452}.
    Sprite({0, 3}, {2, 2}, quarters)->GetObject()->SetRotation(90);
    Sprite({1, 0}, {0.5f, 0.5f}, white)->m_SortingOrder = -1; // below the first
    // Half of red over the black background gives 0x80 in the red channel.
    Sprite({4, 0}, {1, 1}, white)->m_Color = {1, 0, 0, 0.5f};
    Shoot();
    const struct {
        Vec2 at;
        std::uint32_t color;
        const char* what;
    } cases[] = {
        {{572, 380}, kRed, "the upper left corner"},
        {{692, 380}, kGreen, "the upper right one"},
        {{572, 260}, kBlue, "the lower left one"},
        {{692, 260}, kWhite, "the lower right one"},
        {{252, 380}, kGreen, "mirrored"},
        {{508, 452}, kRed, "turned to the left"},
        {{825, 320}, 0xff800000, "half transparent red"},
        {{100, 100}, kBlack, "the background"},
    };
    for (const auto& c : cases) EXPECT_EQ(At(c.at), c.color) << c.what;
    EXPECT_NE(At({633, 321}), kWhite) << "the order counts, not the age";

    camera->SetPosition({3, 0});
    EXPECT_EQ(camera->WorldToScreen({4, 1}), (Vec2{632, 384}));
    EXPECT_EQ(camera->ScreenToWorld({632, 384}), (Vec2{4, 1}));
    Shoot();
    EXPECT_EQ(At({572 - 192, 380}), kRed);
}

TEST_F(Drawing, CanvasesCutRepeatAndStretch) {
    Draw::OnCanvases([&](Batch& batch) {
        batch.SetOrder(2, 0);
        batch.PushClip({0, 0, 50, 100});
        // Clips narrow each other: only the 50 x 50 square that both share is painted white.
        batch.PushClip({0, 0, 100, 50});
        Quad(batch, {0, 0, 100, 100}, *white);
        batch.PopClip();
        batch.PopClip();
        Quad(batch, {200, 0, 400, 100}, *quarters, {0.5f, 0, 4, 1}); // 100 units a repeat, half a one scrolled
        batch.SetOrder(1, 0);
        Quad(batch, {0, 0, 60, 60}, *quarters);
    });
    Shoot();
    EXPECT_EQ(At({10, 45}), kWhite) << "the higher layer lies above";
    EXPECT_EQ(At({55, 5}), kWhite) << "outside the clip the lower one shows";
    EXPECT_EQ(At({80, 80}), kBlack);
    // At x = 205 the picture's place is 0.5 + 0.05, its green right half; at 255 it is 1.05, which
    // wraps round to red.
    for (const float x : {205.0f, 305.0f, 505.0f}) EXPECT_EQ(At({x, 95}), kGreen) << x;
    EXPECT_EQ(At({255, 95}), kRed);
    EXPECT_EQ(At({594, 5}), kBlue);
}

TEST_F(Drawing, AGroupFadesAllThatLiesOnItsCanvas) {
    Object* canvas = UI::CreateCanvas("canvas", 0);
    canvas->AddComponent<CanvasGroup>()->SetAlpha(0.5f);
    SpriteRenderer* sprite = Sprite({}, {100, 100}, white);
    sprite->GetObject()->SetParent(canvas);
    sprite->SetPosition({200, 200});
    Shoot();
    EXPECT_EQ(At({200, 200}), 0xff808080);
}

TEST_F(Drawing, NineSlicesKeepTheirCorners) {
    std::vector<std::uint32_t> pixels(30 * 30, kBlue);
    for (int i = 0; i < 8; i++) std::fill_n(&pixels[i * 30], 8, kRed); // the upper left corner
    auto* sprite = Sprite({0, 0}, {4, 2}, Picture::FromPixels(30, 30, pixels));
    sprite->m_Border = 10; // 0.1 units, 6.4 pixels here
    Shoot();
    // The corner's 10 picture pixels shrink to 6.4 on the canvas, so red ends near 5; plain
    // stretching would carry it on to about 68 and colour the second point, too.
    EXPECT_EQ(At({568 - 128 + 3, 320 + 64 - 3}), kRed);
    EXPECT_EQ(At({568 - 128 + 11, 320 + 64 - 3}), kBlue);
}

TEST_F(Drawing, WhatIsCoveredIsNotPaintedAndTheRestLooksTheSame) {
    Sprite({0, 0}, {8, 8}, quarters)->m_FlipX = true;
    Draw::OnCanvases([&](Batch& batch) {
        batch.SetOrder(-1, 0);
        batch.GradientQuad(*white, {{{0, 0}, {1136, 0}, {1136, 640}, {0, 640}}}, {1, 0, 0}, {0, 0, 1});
    });
    Shoot();
    const Pixels uncovered = shown;
    const float overdraw = Stage::Get().Overdraw();
    // The gradient fills the canvas once and the sprite adds 512 x 512 pixels, about 1.36 in all.
    EXPECT_NEAR(overdraw, 1 + 512.0f * 512 / (1136 * 640), 0.001) << "the background is hidden";

    SpriteRenderer* cover = Sprite({2, 1}, {6, 3}, white);
    cover->m_Color = {1, 1, 0};
    Shoot();
    EXPECT_LT(Stage::Get().Overdraw(), overdraw);
    int covered = 0, changed = 0;
    for (std::size_t i = 0; i < shown.argb.size(); i++) {
        const auto differs = [&](int shift) {
            return std::abs(int(shown.argb[i] >> shift & 255) - int(uncovered.argb[i] >> shift & 255)) > 3;
        };
        if (shown.argb[i] == 0xffffff00)
            covered++;
        else if (differs(0) || differs(8) || differs(16))
            changed++;
    }
    // The cover is 6 x 3 units of 64 pixels; all other pixels must look as before.
    EXPECT_EQ(covered, 6 * 64 * 3 * 64);
    EXPECT_EQ(changed, 0);

    cover->m_Color.a = 0.9f;
    EXPECT_GT(Stage::Get().Overdraw(), overdraw) << "what shines through is painted";
}

TEST_F(Drawing, AScrollingPictureComesBackInWithoutAGap) {
    auto* sprite = Object::Create("clouds")->AddComponent<ScrollingSprite>();
    sprite->SetPicture(quarters);
    sprite->m_Size = {4, 4};
    // Whole pictures drop out of the distance, so this is a shift of a quarter picture: 98 of 256
    // pixels from the left, at 0.38, shows what lay at 0.63, which is green.
    sprite->Scroll({1000.25f, 0});
    Shoot();
    EXPECT_EQ(At({568 - 100, 400}), kRed);
    EXPECT_EQ(At({568 - 30, 400}), kGreen);
    EXPECT_EQ(At({568 + 100, 400}), kRed);
    sprite->Scroll({-0.377f, -0.41f});
    Shoot();
    // The picture has no black, so a black pixel inside the 256 x 256 square would be a gap.
    EXPECT_EQ(std::ssize(shown.argb) - std::ranges::count(shown.argb, kBlack), 256 * 256);
}

TEST_F(Drawing, AFrameDoesNotWaitForASlowPainting) {
    Painters::Get().Start();
    std::promise<void> go;
    const auto recipe = std::make_shared<Recipe>([mayEnd = go.get_future().share()] {
        // Should the frame wait for the painting after all, the limit lets the test fail instead
        // of hanging.
        mayEnd.wait_for(std::chrono::seconds(20));
        return std::vector{Quarters()};
    });
    const auto picture = std::make_shared<AtlasPicture>(Vec2{32, 32}, recipe);
    Painters::Get().BeginFrame(0.005);
    EXPECT_EQ(picture->PlaceFor(1).texture, nullptr);
    EXPECT_TRUE(Painters::Get().HaveFailedFrame()) << "a menu then keeps its last frame";

    // From here on the recipe can finish, and the next shot shows its picture.
    go.set_value();
    Sprite({0, 0}, {2, 2}, picture);
    Shoot();
    EXPECT_EQ(At({600, 350}), kGreen);
}

TEST_F(Drawing, TextTakesTheRoomThatItSays) {
    const std::string text = "Größe 12";
    const float width = Font::Width(text, 40);
    EXPECT_NEAR(Font::Width(text, 20) * 2, width, 6);
    // With no width for ö and ß, the text would measure like "Gre 12".
    EXPECT_GT(width, Font::Width("Gro 12", 40)) << "letters beyond ASCII have a width";
    Draw::OnCanvases([&](Batch& batch) {
        batch.SetOrder(1, 0);
        Font::Draw(batch, {}, {100, 100}, text, 40, Color{});
    });
    Shoot();
    // The search starts with the bounds crossed, so if nothing is drawn both checks fail.
    int first = shown.width, last = 0;
    for (int x = 0; x < shown.width; x++)
        for (int y = 80; y < 150; y++)
            if (At({float(x), float(y)}) != kBlack) first = std::min(first, x), last = std::max(last, x);
    EXPECT_NEAR(first, 100, 4);
    EXPECT_NEAR(last, 100 + width, 4);
}

TEST_F(Drawing, ACapitalWithTwoAccentsStandsOnTheLine) {
    Draw::OnCanvases([&](Batch& batch) {
        batch.SetOrder(1, 0);
        Font::Draw(batch, {}, {100, 100}, "Ễ", 60, Color{});
    });
    Shoot();
    // The line of writing is y = 100: ink just above it and none below shows that the accents did
    // not push the letter down.
    EXPECT_NE(At({115, 102}), kBlack);
    EXPECT_EQ(At({115, 97}), kBlack);
}

TEST_F(Drawing, LinesAndTrailsFollowTheirPoints) {
    auto* line = Object::Create("line")->AddComponent<LineRenderer>();
    line->m_From = {-4, -2};
    line->m_To = {-4, 2};
    line->m_Width = 0.5f;
    auto* trail = Object::Create("trail")->AddComponent<TrailRenderer>();
    // Moves 0.1 units a frame, ending at x = 3. In 0.3 s it covers 1.8 units, so the trail reaches
    // back to about 1.2, or 568 + 77 on the canvas.
    for (int i = 0; i <= 30; i++) {
        trail->SetPosition({i / 10.0f, 0});
        world.Frame(1.0 / 60);
    }
    Shoot();
    EXPECT_EQ(At({568 - 256, 320 + 100}), kWhite);
    EXPECT_EQ(At({568 - 256 + 20, 320}), kBlack) << "a quarter unit on either side";
    // Both are opaque greys, so comparing the numbers compares the brightness.
    const std::uint32_t young = At({568 + 180, 320}), old = At({568 + 100, 320});
    EXPECT_GT(young, old) << "it fades";
    EXPECT_GT(old, kBlack);
    EXPECT_EQ(At({568 + 40, 320}), kBlack) << "after 0.3 s it is gone";
    trail->SetPosition({3, 3});
    // Without this the trail's old points would still be fading in the next shot.
    trail->Clear();
    Shoot();
    EXPECT_EQ(At({568 + 180, 320}), kBlack);
}

TEST_F(Drawing, ParticlesFadeAfterTheyWereStopped) {
    auto* fire = Object::Create("fire")->AddComponent<Particles>();
    EXPECT_FALSE(fire->IsPlaying());
    fire->m_Effect = "fire";
    fire->Play();
    world.Run(5);
    EXPECT_TRUE(fire->IsPlaying()) << "it burns until it is stopped";
    Shoot();
    EXPECT_NE(std::count(shown.argb.begin(), shown.argb.end(), kBlack), std::ssize(shown.argb));
    fire->Stop();
    // The flames that are left die with game time, so with scale 0 they do not end.
    Time::SetScale(0);
    world.Run(2);
    EXPECT_TRUE(fire->IsPlaying()) << "a pause holds the flames";
    Time::SetScale(1);
    world.Run(2);
    EXPECT_FALSE(fire->IsPlaying());
    fire->Play();
    fire->m_Effect = nullptr;
    world.Run(2);
    EXPECT_FALSE(fire->IsPlaying()) << "nothing is left to burn";
}

TEST_F(Drawing, PicturesStayRightWhileOthersComeAndGo) {
    Sprite({0, 0}, {2, 2}, quarters);
    auto* passing = Sprite({4, 0}, {2, 2}, nullptr);
    for (int i = 0; i < 12; i++) { // more than the atlas holds at once
        passing->SetPicture(
            Picture::FromPixels(1500, 900, std::vector<std::uint32_t>(1500 * 900, i % 2 ? kRed : kBlue)));
        Shoot();
        // The colours take turns, so a picture that showed its predecessor's place in the atlas
        // would fail.
        ASSERT_EQ(At({824, 320}), i % 2 ? kRed : kBlue) << i;
        ASSERT_EQ(At({600, 350}), kGreen) << i;
    }
}

TEST(Pictures, ReadWhatTheyWrote) {
    // Among them is a pixel with alpha 1, whose colour would be lost if it were scaled by its
    // alpha on the way.
    const Pixels pixels{3, 2, {0x00000000, 0x80ff0000, kGreen, kBlue, kWhite, 0x01020304}};
    const std::string png = pixels.ToPng();
    const std::optional<Pixels> read = Pixels::FromPng(png);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 3);
    EXPECT_EQ(read->argb, pixels.argb);
    // Empty data, data cut just after the 8 byte PNG signature, and half a file must all give
    // nothing.
    for (const std::size_t length : {std::size_t(0), std::size_t(10), png.size() / 2})
        EXPECT_FALSE(Pixels::FromPng(png.substr(0, length))) << length;
    EXPECT_EQ(Picture::FromPng("GIF89a, but not really a picture"), nullptr);
}

TEST(Pictures, AreNoneWhenTheyAreMissing) {
    EXPECT_EQ(Picture::Load("icon/nothing"), nullptr);
    EXPECT_EQ(Picture::Load("images/nothing"), nullptr);
    ASSERT_NE(Picture::Load("icon/coin"), nullptr);
    EXPECT_EQ(Picture::Load("icon/coin"), Picture::Load("icon/coin"));
    EXPECT_EQ(Picture::Load("icon/coin")->Size(), (Vec2{128, 128}));
}

}
