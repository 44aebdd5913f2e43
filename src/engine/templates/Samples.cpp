/*
 * Fills lists with cells and gives their parts something to show, as the Sample components say.
 * ShowAll starts FillList on the samples below an object; a sample with a cell template makes its
 * cells and passes each one's number to the samples inside it, whose Show picks a value by that
 * number.
 */
#include "engine/templates/Samples.h"

#include "engine/resources/Resources.h"
#include "engine/templates/Files.h"
#include "engine/ui/UI.h"
#include "engine/ui/layout/CheckLayout.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"

REFLECT_COMPONENT(Sample, Component, FIELDS(m_Values, m_Cell), METHODS())

static bool s_IsOn = false;
void Sample::SetOn(bool on) { s_IsOn = on; }
bool Sample::IsOn() { return s_IsOn; }

void Sample::ShowAll(Object& root) {
    for (Sample* sample : root.GetComponentsInChildren<Sample>()) sample->FillList();
}

void Sample::FillList() {
    const Object* cell = m_Cell.empty() ? nullptr : Resources::LoadTemplate(TemplateFiles::PathOf(m_Cell));
    // Values that aren't a number count as 0 and make no cells.
    for (int i = 0; cell && i < ParseNumber<int>(m_Values).value_or(0); i++)
        for (Sample* sample : InstantiateWithoutGame(*cell, GetObject())->GetComponentsInChildren<Sample>(true))
            sample->Show(i);
}

void Sample::Show(int index) {
    const auto count = std::count(m_Values.begin(), m_Values.end(), '|') + 1;
    std::istringstream in(m_Values);
    Text value;
    // Reads one piece more than the wrapped index and keeps the last. For "Sword|Shield" and index
    // 3, 3 % 2 is 1, so two pieces are read and value ends as "Shield".
    for (auto i = index % count; i >= 0; i--) std::getline(in, value, '|');

    Object& object = *GetObject();
    auto* image = object.GetComponent<Image>();
    auto* label = object.GetComponentInChildren<Label>();
    if (value == "+" || value == "-") {
        object.SetActive(value == "+");
    } else if (image && image->m_Style == "card" && Theme::IsColor(value)) {
        // The order of these cases matters: an image with a label beside it never takes the value
        // as an icon, so the label gets it.
        image->m_Accent = value;
    } else if (image && !label && Picture::Load("icon/" + value)) {
        image->SetPicture("icon/" + value);
        image->SetColor(Theme::IconColor(value));
    } else if (label) {
        label->SetText(value);
        if (value.empty()) object.SetActive(false);
    }
}
