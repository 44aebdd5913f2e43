#include "hero_screens/room/PopupHelpHeroRoom.h"

#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupHelpHeroRoom, PopupBase,
                  FIELDS(listPage, pageText, page1_desc, page2_desc, page3_1_desc, page3_2_desc, page3_3_desc),
                  METHODS(NextPage, PrevPage))

void PopupHelpHeroRoom::Show() {
    PopupBase::Show();
    page1_desc->SetText(LanguageUtils::GetLocalizeShort("popup_help_desc_1"));
    page2_desc->SetText(LanguageUtils::GetLocalizeShort("popup_help_desc_2"));
    page3_1_desc->SetText(LanguageUtils::GetLocalizeShort("popup_help_desc_3_1"));
    page3_2_desc->SetText(LanguageUtils::GetLocalizeShort("popup_help_desc_3_2"));
    page3_3_desc->SetText(LanguageUtils::GetLocalizeShort("popup_help_desc_3_3"));
    ShowPage(0);
}

void PopupHelpHeroRoom::ShowPage(int index) {
    if (index < 0 || index >= listPage.Count()) return;
    currentIndexPage = index;
    for (int i = 0; i < listPage.Count(); i++) listPage[static_cast<std::size_t>(i)]->SetActive(i == index);
    pageText->SetText(std::to_string(index + 1) + "/" + std::to_string(listPage.Count()));
}

void PopupHelpHeroRoom::Turn(int by) {
    const int count = listPage.Count();
    if (count > 0) ShowPage((currentIndexPage + by + count) % count);
}
