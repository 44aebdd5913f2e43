#pragma once
#include "features/assignments/AssignmentItem.h"
#include "framework/dialogs/SingletonPopup.h"
#include "hero_screens/craft/ItemCraftHeroItem.h"

// Who goes on a job: a hero for each slot, with enough power together.
class PopupAssignment : public SingletonPopup<PopupAssignment> {
    COMPONENT(PopupAssignment)
public:
    using Heroes = std::vector<Shared<HeroModel>>;
    using Start = std::function<void(const Row<DBAssignment>&, const Heroes&)>;

    Ref<AssignmentItem> assignmentItem;

    using PopupBase::Show;
    void Show(const Row<DBAssignment>& job, Start onStart);

    // A uid for each slot, or an empty text. Slots with a class choose first.
    static std::vector<Text> GetHeroInSlot(Heroes selected, const std::vector<int>& slotClasses);

private:
    void ListHeroes();
    void UpdateSelectedHeros();
    int GetFirstRequireClass() const;
    bool Deselect(const Text& uid);
    void OnClickHero(const Shared<HeroModel>& hero);
    void StartAssignment();

    Ref<Object> gridListHeros;
    Ref<ItemCraftHeroItem> m_PrefabHeroItem;
    Row<DBAssignment> m_Job;
    Start StartAction;
    Heroes selectedHeros;
    std::vector<Ref<ItemCraftHeroItem>> listHeroItems;
    std::vector<int> ListRequireClass;
    float maxPower = 0;
    bool isEnoughPower = false;
};
