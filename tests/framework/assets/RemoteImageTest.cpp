/*
 * Loads pictures from a test HTTP server and checks what the observer is told and how wide the
 * shown picture is afterwards. The fixture starts with a placeholder 2 pixels wide, so a width of
 * 2 in a result means that the placeholder is in place. Show starts a load, runs the world until
 * an answer comes and joins both into a text such as "shown 16". CacheFile gives the path where a
 * picture is kept, which lets tests damage it, block it or wait for it.
 */
#include "framework/assets/RemoteImage.h"

#include <gtest/gtest.h>

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "framework/assets/ImageDownloadRequest.h"
#include "framework/settings/Constants.h"
#include "framework/text/TextUtils.h"
#include "services/social/MyFacebookUtil.h"
#include "support/Await.h"
#include "support/HttpServer.h"
#include "support/LoggedErrors.h"

namespace {

std::string Png(int size) { return Pixels{size, size, std::vector<std::uint32_t>(size * size, 0xff336699)}.ToPng(); }

struct RemoteImages : testing::Test {
    World world;
    HttpServer server;
    RemoteImage* remote = nullptr;
    Image* image = nullptr;
    std::string told;

    RemoteImages() {
        Object* object = Object::Create("picture");
        image = object->AddComponent<Image>();
        image->SetPicture(Picture::FromPixels({2, 2, {1, 2, 3, 4}})); // the placeholder
        remote = object->AddComponent<RemoteImage>();
    }
    // What the observer is told, and how wide the picture is then.
    std::string Show(const Text& url) {
        told.clear();
        // The words are appended, not assigned, so a late answer to an earlier load would show up
        // as an extra word.
        remote->LoadImageFromURL(url, [this](bool isShown) { told += isShown ? "shown " : "failed "; });
        EXPECT_TRUE(Await(world, [&] { return !told.empty(); }));
        return told + std::to_string(static_cast<int>(image->GetPicture()->Size().x));
    }
    std::string CacheFile(const Text& url) {
        return Resources::PersistentFolder() + "/CachedImages/" + MyUtils::Md5Sum(url);
    }
};

TEST_F(RemoteImages, ComeOnceAndStay) {
    server.On("/a.png", {.body = Png(16)});
    const Text url = server.Url("/a.png");
    EXPECT_EQ(Show(url), "shown 16");
    server.On("/avatar", {.body = Files::Read(Resources::Folder() + "/../tests/framework/assets/avatar.jpg").value()});
    EXPECT_EQ(Show(server.Url("/avatar")), "shown 6");
    server.GoDown();
    EXPECT_EQ(Show(url), "shown 16");
    EXPECT_EQ(Show(server.Url("/b.png")), "failed 2"); // the placeholder is back
    EXPECT_EQ(Show(""), "failed 2");
    server.ComeBack();
    Files::Write(CacheFile(url), Png(16).substr(0, 40)); // a file that was cut off is fetched anew
    EXPECT_EQ(Show(url), "shown 16");
    // The first load and the one after the damage reached the server; the load while it was down
    // came from the file.
    EXPECT_EQ(server.Count("/a.png"), 2);
}

TEST_F(RemoteImages, APictureThatIsCutShortAnywhereIsNone) {
    std::string whole = Png(8);
    // Offset 33 is the end of the 8-byte signature and the 25-byte IHDR chunk. The length 16 is
    // given because the bytes contain zeros, at which a plain C string would end.
    whole.insert(33, std::string("\0\0\0\4gAMA\0\0\xb1\x8f\x0b\xfc\x61\x05", 16)); // a chunk that may be skipped
    ASSERT_TRUE(Pixels::FromDownload(whole));
    for (std::size_t size = 0; size < whole.size(); size++)
        EXPECT_FALSE(Pixels::FromDownload(whole.substr(0, size))) << size;
}

// The frame's segment, with the size, stands behind others.
TEST_F(RemoteImages, AFewBytesThatMakeMuchWorkAreNoPicture) {
    const auto jpeg = [](std::string_view before, std::string_view size) {
        std::string bytes = Files::Read(Resources::Folder() + "/../tests/framework/assets/avatar.jpg").value();
        const std::size_t frame = bytes.find("\xff\xc0");
        // In the frame segment the height and width follow the marker (2 bytes), the length (2)
        // and the precision (1), hence offset 5. The size is replaced before the insertion, which
        // moves the frame.
        return bytes.replace(frame + 5, 4, size).insert(frame, before);
    };
    // The height comes first, each side in two big-endian bytes: 4 high and 6 wide against 8192 by
    // 8192.
    constexpr std::string_view kSmall{"\0\4\0\6", 4}, kHuge{"\x20\0\x20\0", 4};
    // Before the frame stand nothing, fill bytes, a comment segment whose content looks like a
    // frame marker, or one of two markers that have no length field. A reader that steps over them
    // wrongly misses the real size.
    const std::string_view befores[] = {"", "\xff\xff\xff", {"\xff\xfe\0\7\xff\xc0\0\1\0", 9}, "\xff\xd0", "\xff\x01"};
    for (const std::string_view before : befores) {
        if (before.size() != 2) EXPECT_TRUE(Pixels::FromDownload(jpeg(before, kSmall))) << before.size();
        EXPECT_FALSE(Pixels::FromDownload(jpeg(before, kHuge))) << before.size();
    }
    std::string scans;
    for (int i = 0; i < 200; i++) scans += "\xff\xda";
    EXPECT_FALSE(Pixels::FromDownload(jpeg("", kSmall) + scans));
    EXPECT_TRUE(Pixels::FromDownload(Pixels{1280, 720, std::vector<std::uint32_t>(1280 * 720)}.ToPng()));
    // 1280 x 720 makes 921,600 pixels and passes; 1100 x 1100 makes 1,210,000 and is refused,
    // though its sides are shorter than 1280.
    EXPECT_FALSE(Pixels::FromDownload(Png(1100)));
}

TEST_F(RemoteImages, WhatIsNoPictureIsNeverKept) {
    server.On("/a.png", {.body = "<html>log in to this network first</html>"});
    EXPECT_EQ(Show(server.Url("/a.png")), "failed 2");
    server.On("/a.png", {.body = Png(8)});
    // The address is the same as before, so a kept HTML page would make this load fail too.
    EXPECT_EQ(Show(server.Url("/a.png")), "shown 8");
}

TEST_F(RemoteImages, AreShownAlsoWhenTheyCantBeKept) {
    ExpectError("storing a picture");
    server.On("/unkept.png", {.body = Png(8)});
    const Text url = server.Url("/unkept.png");
    // A folder with something in it stands where the file should go, so the picture can't be
    // written there.
    std::filesystem::create_directories(CacheFile(url) + "/in the way");
    EXPECT_EQ(Show(url), "shown 8");
    std::optional<Utils::ImageCacheStatus> status;
    Utils::ImageCacheLoader::CheckCacheOrDownload(url, [&](auto answer) { status = answer; });
    EXPECT_TRUE(Await(world, [&] { return status == Utils::ImageCacheStatus::LoadFail; }));
    std::filesystem::remove_all(CacheFile(url));
}

TEST_F(RemoteImages, OnlyTheLatestAddressIsShownAndTold) {
    server.On("/slow.png", {.body = Png(32), .delay = 0.2});
    server.On("/fast.png", {.body = Png(8)});
    remote->LoadImageFromURL(server.Url("/slow.png"), [this](bool) { told += "slow "; });
    remote->LoadImageFromURL(server.Url("/gone.png"), [this](bool) { told += "gone "; });
    EXPECT_EQ(Show(server.Url("/fast.png")), "shown 8");
    // The overtaken download still fills the cache. Waiting for its file gives its observer time
    // to speak up before told is checked.
    EXPECT_TRUE(Await(world, [&] { return Files::Read(CacheFile(server.Url("/slow.png"))).has_value(); }));
    EXPECT_EQ(told, "shown ");
    EXPECT_EQ(image->GetPicture()->Size().x, 8);
}

TEST_F(RemoteImages, TheSecretGoesToItsNetworkOnly) {
    server.OnAny([](const HttpServer::Request&) { return HttpServer::Answer{.body = Png(4)}; });
    Constants::FACEBOOK_APP_TOKEN = "GG|123|a b";
    const Text elsewhere = server.Url("/me/picture?x=1&access_token=");
    EXPECT_EQ(Show(elsewhere), "shown 4");
    EXPECT_EQ(server.Requests().back().Query("access_token"), "");

    const Text before = std::exchange(MyFacebookUtil::GraphAddress, Text(server.Url("/graph/")));
    const Text avatar = MyFacebookUtil::GetFacebookAvatarURL("42", 128);
    EXPECT_TRUE(avatar.ends_with("&access_token="));
    EXPECT_EQ(Show(avatar), "shown 4");
    EXPECT_EQ(server.Requests().back().Query("access_token"), "GG|123|a b");
    // Both addresses lie under GraphAddress and end like an avatar's, but one path is a feed and
    // the other has /picture only in its query.
    for (const char* other :
         {"42/feed?message=hi&access_token=", "42?x=/picture?type=square&height=1&width=1&access_token="}) {
        Show(MyFacebookUtil::GraphAddress + other);
        EXPECT_EQ(server.Requests().back().Query("access_token"), "") << other;
    }
    MyFacebookUtil::GraphAddress = before;
    Constants::FACEBOOK_APP_TOKEN = "";
}

TEST_F(RemoteImages, FillTheCacheInAdvance) {
    using Utils::ImageCacheStatus;
    server.On("/a.png", {.body = Png(4)});
    const auto check = [&](const char* path) {
        std::optional<ImageCacheStatus> status;
        Utils::ImageCacheLoader::CheckCacheOrDownload(server.Url(path), [&](ImageCacheStatus s) { status = s; });
        EXPECT_TRUE(Await(world, [&] { return status.has_value(); }));
        return status.value();
    };
    EXPECT_EQ(check("/a.png"), ImageCacheStatus::LoadOk);
    EXPECT_EQ(check("/a.png"), ImageCacheStatus::Loaded);
    EXPECT_EQ(check("/b.png"), ImageCacheStatus::LoadFail);
}

TEST_F(RemoteImages, MayStandInTheWorld) {
    server.On("/a.png", {.body = Png(4)});
    Object* sign = Object::Create("sign");
    const SpriteRenderer* sprite = sign->AddComponent<SpriteRenderer>();
    // The address is set before the first frame runs; RemoteSprite then starts the load without
    // being called.
    sign->AddComponent<RemoteSprite>()->url = server.Url("/a.png");
    ASSERT_TRUE(Await(world, [&] { return sprite->GetPicture() != nullptr; }));
    EXPECT_EQ(sprite->GetPicture()->Size(), Vec2(4, 4));
}

} // namespace
