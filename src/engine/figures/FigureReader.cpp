/*
 * Carries out the lines of a figure's text on the figure it was given. Read finds the function for
 * the first word, and what is left over goes to the animation reader. Most lines stand alone, but
 * shapes go to the bones that the last "on" or "bare" chose, so one reader must see a figure's
 * lines in their order. Bones have to be there before a line names them. Mistakes are thrown as
 * std::invalid_argument.
 */
#include "engine/figures/FigureReader.h"

namespace figures {

namespace {

// The reference points into the vector of bones, so it is good only until the next bone is added.
Bone& FindBone(Figure& figure, const std::string& name) {
    const int index = figure.FindBone(name);
    if (index < 0) throw std::invalid_argument("there is no bone '" + name + "'");
    return figure.bones[static_cast<std::size_t>(index)];
}
// Works by address: the bone must be the one inside the figure, not a copy.
int IndexOf(const Figure& figure, const Bone& bone) { return static_cast<int>(&bone - figure.bones.data()); }

void ReadColours(Figure& figure, const TextLine& line) {
    // A colour is stored before the next pair is read, so a later one can build on it.
    for (std::size_t i = 1; i < line.Count(); i += 2) figure.palette[line[i]] = FindColor(line[i + 1], figure.palette);
}

void ReadFar(Figure& figure, const TextLine& line) {
    // ReadBone adds this shift while it reads, so the line has to come before the bones it should
    // move.
    figure.farShift = line.Point(1);
    figure.farShade = line.Number(3);
}

void ReadBoneTraits(Bone& bone, const TextLine& line, std::size_t at) {
    for (; at < line.Count(); at++) {
        if (line[at] == "hidden")
            bone.isHidden = true;
        else if (line[at] == "sway")
            bone.sway = line.Number(++at);
        else if (line[at] == "level")
            bone.level = line.Number(++at);
        else
            throw std::invalid_argument("unknown word '" + line[at] + "'");
    }
}

void AddBone(Figure& figure, Bone bone) {
    if (figure.FindBone(bone.name) >= 0) throw std::invalid_argument("a second bone '" + bone.name + "'");
    figure.bones.push_back(std::move(bone));
    // Keeps one block of channels for each bone, in the order of the bones. What was set for
    // earlier bones stays.
    figure.setup.resize(figure.bones.size() * kChannels);
}

// Makes one bone, or a near and a far one when the name stands for both sides. The parent must
// exist already, so parents come before their children in the vector.
void ReadBone(Figure& figure, const TextLine& line) {
    const std::vector<std::string> names = BothSides(line[1]), parents = BothSides(line[2]);
    for (std::size_t side = 0; side < names.size(); side++) {
        Bone bone;
        bone.name = names[side];
        bone.isFar = side == 1;
        if (line[2] != "-") {
            // A parent with one name serves both sides; one with two gives each side its own.
            const Bone& parent = FindBone(figure, parents[side % parents.size()]);
            bone.parent = IndexOf(figure, parent);
            bone.isFar |= parent.isFar;
        }
        const bool isAtPoint = !line.IsNumber(3);
        if (isAtPoint)
            bone.atPoint = line[3];
        else
            bone.joint = line.Point(3);
        ReadBoneTraits(bone, line, isAtPoint ? 4 : 5);
        // Only where the sides part is the far one shifted. Further down the limb the parent is
        // far already, and a second shift would add up.
        const bool isFirstFarOne = side == 1 && parents.size() == 1;
        if (isFirstFarOne) bone.joint += figure.farShift;
        AddBone(figure, std::move(bone));
    }
    if (names.size() < 2) return;
    // The two were added last, the near one first: with 7 bones now, 6 is the far one and 5 its
    // twin.
    const int far = static_cast<int>(figure.bones.size()) - 1;
    figure.bones[far].twin = far - 1;
    figure.bones[far - 1].twin = far;
}

void ReadSwitches(Figure& figure, const TextLine& line) {
    for (std::size_t i = 1; i < line.Count(); i++)
        for (const std::string& name : BothSides(line[i])) {
            Bone bone;
            bone.name = name;
            AddBone(figure, std::move(bone));
        }
}

void ReadDrawOrder(Figure& figure, const TextLine& line) {
    // Only checks the names, so that a wrong one throws before the group is added.
    for (std::size_t i = 1; i < line.Count(); i++) FindBone(figure, line[i]);
    figure.drawOrder.emplace_back(line.Words().begin() + 1, line.Words().end());
}

void ReadPoint(Figure& figure, const TextLine& line) { figure.points[line[1]] = line.Point(2); }

void ReadHitBox(Figure& figure, const TextLine& line) {
    figure.hitBoxes[line[1]] = {IndexOf(figure, FindBone(figure, line[2])), line.Point(3), line.Point(5)};
}

void ReadAim(Figure& figure, const TextLine& line) {
    AimConstraint aim{.bone = IndexOf(figure, FindBone(figure, line[1])),
                      .target = IndexOf(figure, FindBone(figure, line[2])),
                      .lowest = line.Number(3),
                      .highest = line.Number(4)};
    if (line.Count() > 5) {
        aim.follower = IndexOf(figure, FindBone(figure, line[5]));
        aim.share = line.Number(6);
    }
    figure.aim = aim;
}

// "1.1x1.3" is a length and a width, "1.1" both.
void ReadSizes(Figure& figure, const TextLine& line) {
    // The size is kept as width, then length: "arm 1.1x1.3" gives {1.3, 1.1}. For "all" just the
    // first number counts.
    for (std::size_t i = 1; i < line.Count(); i += 2) {
        const std::string& size = line[i + 1];
        const std::size_t cross = size.find('x');
        const float length = TextLine::ToNumber(size.substr(0, cross));
        const float width = cross == std::string::npos ? length : TextLine::ToNumber(size.substr(cross + 1));
        if (line[i] == "all")
            figure.scale = length;
        else
            for (const std::string& bone : BothSides(line[i])) FindBone(figure, bone).size = {width, length};
    }
}

void ReadPose(Figure& figure, const TextLine& line) {
    for (std::size_t i = 1; i < line.Count(); i += 2)
        for (const int channel : FindChannels(figure, line[i]))
            figure.setup[static_cast<std::size_t>(channel)] += line.Number(i + 1);
}

}

void FigureReader::Read(const TextLine& line) {
    static const std::map<std::string_view, void (*)(Figure&, const TextLine&)> kReaders = {
        {"aim", ReadAim},    {"bone", ReadBone},       {"colour", ReadColours}, {"draw", ReadDrawOrder},
        {"far", ReadFar},    {"hitbox", ReadHitBox},   {"point", ReadPoint},    {"pose", ReadPose},
        {"size", ReadSizes}, {"switch", ReadSwitches},
    };
    if (const auto reader = kReaders.find(line[0]); reader != kReaders.end()) return reader->second(m_Figure, line);
    if (Shape::IsShape(line[0])) return ReadShape(line);
    if (line[0] == "on" || line[0] == "bare") return ReadPainted(line);
    if (line[0] == "hold") return Hold(line[1]);
    if (line[0] == "wear") {
        for (std::size_t i = 1; i < line.Count(); i++) Wear(line[i]);
        return;
    }
    if (!m_Animations.Read(line)) throw std::invalid_argument("unknown word '" + line[0] + "'");
}

void FigureReader::ReadPainted(const TextLine& line) {
    // Emptied first, so that after a wrong bone name the shapes below are refused instead of
    // landing on the bones chosen before.
    m_Painted.clear();
    for (const std::string& name : BothSides(line[1])) {
        Bone& bone = FindBone(m_Figure, name);
        if (line[0] == "bare") bone.shapes.clear();
        // Kept as an index, since a "bone" line in between may move the bones in memory.
        m_Painted.push_back(IndexOf(m_Figure, bone));
    }
}

void FigureReader::ReadShape(const TextLine& line) {
    if (m_Painted.empty()) throw std::invalid_argument("this shape belongs below 'on' or 'bare'");
    for (const int bone : m_Painted) m_Figure.bones[bone].shapes.push_back(Shape::Parse(line.Words()));
}

// Adds the item's shapes after those the bone has, which stay. A point of the same name is
// replaced.
void FigureReader::Wear(const std::string& name) {
    const Item& item = m_FindItem(name);
    for (const std::string& bone : BothSides(item.bone)) {
        auto& shapes = FindBone(m_Figure, bone).shapes;
        shapes.insert(shapes.end(), item.shapes.begin(), item.shapes.end());
    }
    for (const auto& [point, place] : item.points) m_Figure.points[point] = place;
}

// Unlike Wear, clears the bone first, so the new weapon replaces the old one. The figure needs a
// bone "gun" even to hold nothing.
void FigureReader::Hold(const std::string& weapon) {
    FindBone(m_Figure, "gun").shapes.clear();
    m_Figure.isArmed = !weapon.empty();
    if (m_Figure.isArmed) Wear(weapon);
    // Comes last, so that a second gun, where the figure has one, copies the final shapes, or
    // their absence.
    if (m_Figure.FindBone("gun2") >= 0) FindBone(m_Figure, "gun2").shapes = FindBone(m_Figure, "gun").shapes;
}

}
