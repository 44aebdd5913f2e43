/*
 * Shows a local strip as the banner and reports an impression to AdMediationMgr at each Show;
 * hiding and removing act only on a strip that already exists, so neither of them creates one.
 */
#include "services/ads/BannerAd.h"

#include "engine/templates/Templates.h"
#include "services/ads/AdMediationMgr.h"

REFLECT_COMPONENT(BannerAd, Component, FIELDS(), METHODS())
// Above the loading screen.
static const Templates::RegisterFrame s_Frame(reflect::recordOf<BannerAd>, Templates::Frame::Overlay, 1010);

void BannerAd::Show() {
    getInstance("Prefabs/UI/Common/BannerAd", "BannerAd")->SetActive(true);
    AdMediationMgr::OnImpression({"local", "BannerAd", "banner"});
}
void BannerAd::Hide() {
    if (BannerAd* strip = Existing()) strip->SetActive(false);
}
void BannerAd::Remove() {
    if (BannerAd* strip = Existing()) Object::Destroy(strip->GetObject());
}
