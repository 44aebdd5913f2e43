/*
 * Small components around pictures and skeleton figures: one swaps a picture for a named
 * animation, two listen to a figure's events, and one picks a loop by whether a tutorial is
 * running. The listeners attach in OnStart, so the figure's earlier events are not heard.
 */
#include "shell/widgets/AnimWidgets.h"

#include "engine/core/Notifications.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/objects/SimpleLog.h"
#include "framework/tutorial/TutorialMgr.h"

REFLECT_COMPONENT(ImageAnim, Component, FIELDS(img, anims), METHODS())
REFLECT_COMPONENT(SimpleAnim, Component, FIELDS(skelGraphic, animName, eventName), METHODS())
REFLECT_COMPONENT(AnimObserver, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(ButtonPlay, Component, FIELDS(animDefault, animOff, skelGraphic),
                  METHODS(OnTutorialStart, OnTutorialEnd))

void ImageAnim::LoadImages(const Text& imageName, const Text& path) {
    img->SetActive(true);
    if (!path.empty()) img->SetPicture(GameUtils::LoadImage(imageName, path));
    // Picture and animations exclude each other, so showing one side hides the other.
    for (const auto& anim : anims) anim->SetActive(false);
}

void ImageAnim::ShowAnim(const Text& name) {
    img->SetActive(false);
    // A name that matches no object leaves everything hidden, the picture too.
    for (const auto& anim : anims) anim->SetActive(anim->Name() == name);
}

void SimpleAnim::OnStart() {
    skelGraphic->OnEvent(this, [this](const TrackEntry&, const Text& event) {
        // The callback is looked up when the event comes, so it may be set or changed after
        // OnStart.
        if (event == eventName && OnAnimEvent) OnAnimEvent();
    });
}

void AnimObserver::OnStart() {
    GetComponent<Skeleton>()->OnEvent(this, [this](const TrackEntry&, const Text& event) { AlertObservers(event); });
}

void AnimObserver::AlertObservers(const Text& message) {
    if (message == "AnimFinish") SimpleLog::Log(message);
}

void ButtonPlay::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_TURORIAL_START);
    Notifications::Observe(this, GameEvent::EVENT_TURORIAL_END);
}
void ButtonPlay::OnDisable() { Notifications::Leave(this); }

// A tutorial may have begun before this button was there to hear the notice, so the state is asked
// for once.
void ButtonPlay::OnStart() { SetRepeatAnim(TutorialMgr::IsShowingTutorial() ? animOff : animDefault); }

void ButtonPlay::SetRepeatAnim(const Text& name) {
    if (!skelGraphic) return;
    // No blending: the new loop replaces the old pose at once.
    skelGraphic->SetAnimation(0, name, /*loop*/ true).mixSeconds = 0;
    // A step of zero seconds applies the new pose now without advancing the animation.
    skelGraphic->Update(0);
}
