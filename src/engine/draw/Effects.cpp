#include "engine/draw/Effects.h"

#include "engine/resources/Resources.h"
#include "engine/resources/TextLines.h"

namespace {

// effect NAME PICTURE key value ...; another line of the same name adds a layer.
EffectLayer ReadLayer(const TextLine& line) {
    EffectLayer layer;
    layer.picture = DrawnPictures::Find("prop/" + line[2]);
    if (!layer.picture) throw std::invalid_argument("there is no picture '" + line[2] + "'");
    const std::map<std::string_view, std::vector<float*>> keys = {
        {"count", {&layer.count}},
        {"rate", {&layer.rate}},
        {"speed", {&layer.speed.from, &layer.speed.to}},
        {"life", {&layer.life.from, &layer.life.to}},
        {"dir", {&layer.direction, &layer.spread}},
        {"area", {&layer.area.x, &layer.area.y}},
        {"gravity", {&layer.gravity}},
        {"size", {&layer.size.from, &layer.size.to}},
        {"spin", {&layer.spin}},
    };
    for (std::size_t i = 3; i < line.Count();) {
        if (line[i] == "tint") {
            layer.tint = FindColor(line[i + 1], {});
            i += 2;
            continue;
        }
        const auto key = keys.find(line[i]);
        if (key == keys.end()) throw std::invalid_argument("unknown word '" + line[i] + "'");
        i++;
        for (float* value : key->second) *value = line.Number(i++);
    }
    return layer;
}

std::map<std::string, std::vector<EffectLayer>, std::less<>> ReadAll() {
    std::map<std::string, std::vector<EffectLayer>, std::less<>> effects;
    std::vector<std::string> files = Resources::List("effects");
    files.insert(files.begin(), "effects");
    for (const std::string& file : files)
        for (const TextLine& line : TextLine::Read(file + ".txt", Resources::ReadText(file).value_or("")))
            line.Guard([&] {
                if (line[0] == "effect") effects[line[1]].push_back(ReadLayer(line));
            });
    return effects;
}

}

const std::vector<EffectLayer>* Effects::Find(std::string_view name) {
    static const auto effects = ReadAll();
    const auto found = effects.find(name);
    return found == effects.end() ? nullptr : &found->second;
}
