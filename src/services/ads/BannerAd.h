#pragma once
#include "framework/objects/SingletonObject.h"

// What this machine shows for a banner: a strip at the bottom of the screen.
class BannerAd : public SingletonObject<BannerAd> {
    COMPONENT(BannerAd)
public:
    static void Show();
    static void Hide();
    static void Remove();
};
