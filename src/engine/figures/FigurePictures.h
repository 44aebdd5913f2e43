#pragma once
#include "engine/figures/Figure.h"

namespace figures {

// What is drawn for one bone. All three pictures cover the same area, in the bone's units.
struct PartPicture {
    Rect area;
    PictureRef fill, outline, halo; // no halo but for heroes
    bool isOutlined = false;        // the fill of a bone alone in its group has the outline in it
};

// The painted parts of all figures. Parts that look the same share their pictures.
class FigurePictures {
public:
    enum class Detail { Usual = 2, Fine = 5 }; // pixels a unit

    const std::vector<PartPicture>& Of(const Figure& figure, Detail detail = Detail::Usual); // by bone
    void Keep(const Figure& figure, Detail detail = Detail::Usual);
    // What this frame can draw of it: the usual parts while the fine ones are being painted, none while those are.
    const std::vector<PartPicture>* Ready(const Figure& figure, Detail detail);

private:
    const PartPicture& Paint(const Figure& figure, int bone, Detail detail);

    std::map<std::pair<const Figure*, Detail>, std::vector<PartPicture>> m_Figures;
    std::map<std::string, PartPicture> m_Parts; // by what they look like
};

}
