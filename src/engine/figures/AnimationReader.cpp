/*
 * Turns the text lines about a figure's animations into Animation entries of that Figure. Read
 * sorts a line by its first word: an "anim" line makes or reopens an animation and points
 * m_Current at it, and the key, event and show lines below write into that one until the next
 * "anim" or "same" line. Because a new animation starts as a copy of a model, inherited curves
 * stay until a line names their channel. Bad input leaves as std::invalid_argument, and what was
 * read up to then stays in the figure.
 */
#include "engine/figures/AnimationReader.h"

namespace figures {

constexpr float kShortest = 0.01f;

std::vector<std::string> BothSides(const std::string& name) {
    // The first star counts; a name without one comes back alone, so callers can loop over the
    // result either way.
    const std::size_t star = name.find('*');
    if (star == std::string::npos) return {name};
    std::string near = name, far = name;
    near[star] = '1';
    far[star] = '2';
    return {near, far};
}

std::vector<int> FindChannels(const Figure& figure, const std::string& word) {
    static const std::map<std::string_view, Channel> kChannelNames = {{"x", kX}, {"y", kY}, {"s", kGrow}};
    const std::size_t dot = word.find('.');
    Channel channel = kTurn;
    if (dot != std::string::npos) {
        const auto named = kChannelNames.find(std::string_view(word).substr(dot + 1));
        if (named == kChannelNames.end()) throw std::invalid_argument("'" + word + "' ends in none of .x .y .s");
        channel = named->second;
    }
    std::vector<int> channels;
    for (const std::string& bone : BothSides(word.substr(0, dot))) {
        const int index = figure.FindBone(bone);
        if (index < 0) throw std::invalid_argument("there is no bone '" + bone + "'");
        // A channel number packs bone and channel together: bone 3 with ".y" gives 3 * 4 + 2 = 14.
        // A word without a dot means the turn, channel 0 of its bone.
        channels.push_back(index * kChannels + channel);
    }
    return channels;
}

bool AnimationReader::Read(const TextLine& line) {
    if (line[0] == "anim") {
        ReadHeader(line);
        return true;
    }
    if (line[0] == "same") {
        ReadOtherNames(line);
        return true;
    }
    // A line that starts with a number is a key pose. Words unknown here return false before the
    // check for a current animation, so another reader can have them.
    const bool isPartOfOne = line.IsNumber(0) || line[0] == "event" || line[0] == "show";
    if (!isPartOfOne) return false;
    if (!m_Current) throw std::invalid_argument("this belongs below an animation");
    if (line[0] == "event")
        ReadEvent(line);
    else if (line[0] == "show")
        ReadShow(line);
    else
        ReadKeys(line);
    return true;
}

void AnimationReader::ReadHeader(const TextLine& line) {
    const std::string& name = line[1];
    const bool isLikeAnother = line.Count() > 2 && line[2] == "like";
    // Without "like" the model is what the name itself means so far, so an inherited animation is
    // reopened with its content; a wholly new name starts empty.
    const Animation* model = m_Figure.FindAnimation(isLikeAnother ? line[3] : name);
    if (isLikeAnother && !model) throw std::invalid_argument("there is no animation '" + line[3] + "'");
    // A full copy, taken before the maps change: the model may be the very entry that is
    // overwritten below.
    Animation animation = model ? *model : Animation();
    ClaimName(name);
    m_Figure.sameAs.erase(name);
    // Entries of a std::map stay where they are when others are added, so this pointer holds until
    // its own entry is erased.
    m_Current = &(m_Figure.animations[name] = std::move(animation));
    m_OwnChannels.clear();
    // Flags begin after the name, or after "like OTHER": in "anim run like walk 0.5 loop" the
    // first is word 4, the 0.5.
    for (std::size_t i = isLikeAnother ? 4 : 2; i < line.Count();) i = ReadFlag(line, i);
}

// Of two meanings of a name, one would be hidden.
void AnimationReader::ClaimName(const std::string& name) {
    // Both "anim" and "same" claim their names here. Names that the figure had before this reader
    // don't count, so inherited ones can be defined anew.
    if (!m_OwnNames.insert(name).second) throw std::invalid_argument("a second animation '" + name + "'");
}

// Flags work at once and from left to right, so their order matters. "new" drops curves, events
// and shows but leaves the length and the switches as they were, and "reverse" turns an inherited
// reversal back.
std::size_t AnimationReader::ReadFlag(const TextLine& line, std::size_t at) {
    static const std::map<std::string_view, void (*)(Animation&)> kFlags = {
        {"loop", [](Animation& a) { a.isCyclic = true; }},
        {"once", [](Animation& a) { a.isCyclic = false; }},
        {"add", [](Animation& a) { a.isAdded = true; }},
        {"sides", [](Animation& a) { a.alternatesSides = true; }},
        {"reverse", [](Animation& a) { a.isReversed = !a.isReversed; }},
        {"stay", [](Animation& a) { a.staysAtEnd = true; }},
        {"new", [](Animation& a) { a.curves.clear(), a.events.clear(), a.shows.clear(); }},
    };
    if (const auto flag = kFlags.find(line[at]); flag != kFlags.end()) {
        flag->second(*m_Current);
        return at + 1;
    }
    if (line[at] == "amount") {
        const float factor = line.Number(at + 1);
        // This scales the keys that are there now, which are the inherited ones; the animation's
        // own key lines come later and keep their values.
        for (Curve& curve : m_Current->curves)
            for (Curve::Key& key : curve.keys) key.value *= factor;
        return at + 2;
    }
    if (!line.IsNumber(at)) throw std::invalid_argument("unknown word '" + line[at] + "'");
    m_Current->seconds = std::max(line.Number(at), kShortest);
    return at + 1;
}

void AnimationReader::ReadKeys(const TextLine& line) {
    // Words after the time go in pairs: "0.5 arm* 20 hip.y 3" puts 20 at 0.5 on the turns of arm1
    // and arm2, then 3 on the hip's y.
    for (std::size_t i = 1; i < line.Count(); i += 2)
        for (const int channel : FindChannels(m_Figure, line[i])) AddKey(channel, {line.Number(0), line.Number(i + 1)});
}

void AnimationReader::AddKey(int channel, Curve::Key key) {
    auto& curves = m_Current->curves;
    // The first key for a channel below this header throws the inherited curve away and starts an
    // empty one; later keys find the channel in the set and are added to it.
    if (m_OwnChannels.insert(channel).second) {
        std::erase_if(curves, [&](const Curve& c) { return c.channel == channel; });
        curves.push_back({channel, {}});
    }
    auto& keys = std::find_if(curves.begin(), curves.end(), [&](const Curve& c) { return c.channel == channel; })->keys;
    // Strictly rising times keep the distance between neighbours above zero, by which the curves
    // divide.
    if (key.at < 0 || key.at > 1 || (!keys.empty() && key.at <= keys.back().at))
        throw std::invalid_argument("keys stand from 0 to 1, each later than the last");
    keys.push_back(key);
}

// Takes the place of an inherited one of that name.
void AnimationReader::ReadEvent(const TextLine& line) {
    auto& events = m_Current->events;
    // Drops earlier events of that name from the same animation as well, so all moments of one
    // event belong on one line.
    std::erase_if(events, [&](const Animation::Event& e) { return e.name == line[1]; });
    line.Number(2);
    for (std::size_t i = 2; i < line.Count(); i++) events.push_back({line[1], line.Number(i)});
    // The stable sort leaves events of the same moment in the order in which they were written.
    std::stable_sort(events.begin(), events.end(), [](auto& a, auto& b) { return a.at < b.at; });
}

void AnimationReader::ReadShow(const TextLine& line) {
    auto& shows = m_Current->shows;
    // With a name and no times the loop below adds nothing, so such a line takes an inherited show
    // away.
    std::erase_if(shows, [&](const Animation::Show& s) { return s.name == line[1]; });
    for (std::size_t i = 2; i < line.Count(); i += 2) shows.push_back({line[1], line.Number(i), line.Number(i + 1)});
}

void AnimationReader::ReadOtherNames(const TextLine& line) {
    // An erase below could hit the current animation, so the pointer is dropped first; key lines
    // after a "same" line are refused.
    m_Current = nullptr;
    const std::string& meant = line[line.Count() - 1];
    for (std::size_t i = 1; i + 1 < line.Count(); i++)
        for (const std::string& name : BothSides(line[i])) {
            ClaimName(name);
            m_Figure.animations.erase(name); // an inherited one
            m_Figure.sameAs[name] = meant;
        }
    // Checked last, when the new names are in place: "same walk walk" has by then erased walk and
    // made a circle, which finds no animation and throws.
    if (!m_Figure.FindAnimation(meant)) throw std::invalid_argument("there is no animation '" + meant + "'");
}

}
