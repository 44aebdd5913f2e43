#pragma once
#include "engine/figures/Figure.h"
#include "engine/resources/TextLines.h"

namespace figures {

// "arm*" stands for arm1 (near) and arm2 (far).
std::vector<std::string> BothSides(const std::string& name);
// The channels that a word like "arm*" or "hip.y" means; throws std::invalid_argument when there is no such bone.
std::vector<int> FindChannels(const Figure& figure, const std::string& word);

// The lines that describe a figure's animations:
//
//     anim NAME [like OTHER] [SECONDS] [loop | once] [add] [sides] [reverse] [stay] [amount FACTOR] [new]
//       AT BONE VALUE BONE VALUE ...       a key pose at a fraction of the length
//       event NAME AT [AT ...]
//       show NAME FROM TO [FROM TO ...]
//     same OTHER_NAME [OTHER_NAME ...] NAME
//
// An inherited animation changes only in what its lines name; `same` takes its place.
class AnimationReader {
public:
    explicit AnimationReader(Figure& figure) : m_Figure(figure) {}
    bool Read(const TextLine& line); // false: it is about something else

private:
    void ReadHeader(const TextLine& line);
    void ClaimName(const std::string& name);
    std::size_t ReadFlag(const TextLine& line, std::size_t at); // the index of the next one
    void ReadKeys(const TextLine& line);
    void AddKey(int channel, Curve::Key key);
    void ReadEvent(const TextLine& line);
    void ReadShow(const TextLine& line);
    void ReadOtherNames(const TextLine& line);

    Figure& m_Figure;
    Animation* m_Current = nullptr;
    std::set<int> m_OwnChannels; // their inherited keys are gone already
    std::set<std::string> m_OwnNames;
};

}
