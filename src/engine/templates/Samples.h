#pragma once
#include "engine/core/Object.h"

// Stand-ins for what code shows at run time, so that pictures of templates look alive: `sample=8` on a list makes eight
// cells, `sample="Sword|Shield"` gives the cells their texts, icons and so on in turn.
class Sample : public Component {
    COMPONENT(Sample)
public:
    Text m_Values;
    Text m_Cell; // of a list: its template

    static void SetOn(bool on); // templates that are built from now on have them
    static bool IsOn();
    static void ShowAll(Object& root);

private:
    void FillList();
    void Show(int index);
};
