/*
 * Stands in for the social network: callbacks run before the call returns, with errors and an id
 * that a test can set, and the fields keep count of what was asked.
 */
#pragma once
#include "services/social/MyFacebookUtil.h"

// A social network that knows Ann, and answers at once.
struct Friends : SocialNetwork {
    Text loginError = "", nameError = "", id = "42";
    std::string heard;
    int starts = 0, activations = 0;

    bool IsInitialized() override { return starts > 0; }
    void Init(const std::function<void()>& onComplete) override {
        starts++;
        // Runs after the count, so IsInitialized is already true inside the callback.
        onComplete();
    }
    void ActivateApp() override { activations++; }
    void LogIn(const List<Text>&, const Answer<Text>& onUserId) override {
        heard += "log in;";
        onUserId(loginError, id);
    }
    void ShareLink(const Text& url, const Answer<Text>& onPostId) override {
        heard += "share " + url + ";";
        onPostId("", "");
    }
    Text AccessToken() override { return "a social secret"; }
    void GetName(const Answer<Text>& onName) override { onName(nameError, "Ann"); }
    void GetPicture(const Answer<std::string>& onBytes) override { onBytes("", Pixels{1, 1, {0xff336699}}.ToPng()); }

    static void Join() {
        MyFacebookUtil::GraphAddress = "nowhere/"; // for her picture
        // A new one at each Join, so counts and heard start out empty.
        MyFacebookUtil::getInstance()->m_Network = std::make_shared<Friends>();
    }
};
