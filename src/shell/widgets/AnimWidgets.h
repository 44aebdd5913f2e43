#pragma once
#include <functional>

#include "engine/figures/Skeleton.h"
#include "engine/ui/UI.h"

// Either a picture or one of some animations, which go by the names of their objects.
class ImageAnim : public Component {
    COMPONENT(ImageAnim)
public:
    Ref<Image> img;

    void LoadImages(const Text& imageName, const Text& path); // without a path the picture stays what it is
    void ShowAnim(const Text& name);

private:
    List<Ref<Object>> anims;
};

// A figure that plays one animation and tells of one of its events.
class SimpleAnim : public Component {
    COMPONENT(SimpleAnim)
public:
    Ref<Skeleton> skelGraphic;
    std::function<void()> OnAnimEvent;

    void ShowAnim() { skelGraphic->PlayOnce(animName); }
    void SetRepeatAnim(const Text& name) { skelGraphic->SetAnimation(0, name, /*loop*/ true); }

protected:
    void OnStart() override;

private:
    Text animName = "appear_power_up", eventName = "power";
};

// Hears the events of the figure that it sits on, and logs the end of an animation.
// Nothing uses it yet.
class AnimObserver : public Component {
    COMPONENT(AnimObserver)
public:
    void AlertObservers(const Text& message);

protected:
    void OnStart() override;
};

// The play button's figure. It keeps still while a tutorial points at something.
// Nothing uses it yet.
class ButtonPlay : public Component {
    COMPONENT(ButtonPlay)
public:
    Ref<Skeleton> skelGraphic;

    void SetRepeatAnim(const Text& name); // shows in this frame
    void OnTutorialStart() { SetRepeatAnim(animOff); }
    void OnTutorialEnd() { SetRepeatAnim(animDefault); }

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    Text animDefault, animOff;
};
