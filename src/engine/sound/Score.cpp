/*
 * Reads a sound's text line by line into one list of tones with their times, volumes and pitches
 * worked out. Voices and parts are stored by name as their lines come, so they must stand before
 * the lines that use them. m_Part decides where new tones go: into the whole at first, into a
 * named part after "part", and into the whole again after "play". Only when all lines are read is
 * the end settled, because "loop" may stand anywhere.
 */
#include "engine/sound/Score.h"

#include <span>

#include "engine/resources/TextLines.h"

namespace {

// 12 doubles the frequency, -12 halves it.
float HigherBy(float semitones) { return std::pow(2.0f, semitones / 12); }

// "c4", "f#3"; a4 is 440.
float PitchOf(const std::string& note) {
    // A letter's place is its distance from c in semitones. The blanks hold the places of the
    // sharps, which is why a blank is refused as a note below.
    static constexpr std::string_view kSteps = "c d ef g a b";
    const std::size_t step = note.empty() ? kSteps.npos : kSteps.find(note[0]);
    const bool isSharp = note.size() == 3 && note[1] == '#';
    const int octave = note.empty() ? -1 : note.back() - '0';
    if (step == kSteps.npos || note[0] == ' ' || note.size() != (isSharp ? 3u : 2u) || octave < 0 || octave > 9)
        throw std::invalid_argument("'" + note + "' is no note");
    // Semitones from a4: c4 is 0 - 9 = -9, about 261.6 Hz; f#3 is 5 + 1 - 9 - 12 = -15, about 185
    // Hz.
    const int fromA4 = static_cast<int>(step) + (isSharp ? 1 : 0) - 9 + (octave - 4) * 12;
    return 440 * HigherBy(static_cast<float>(fromA4));
}

std::vector<std::string> SplitAtPlus(const std::string& word) {
    std::istringstream whole(word);
    std::vector<std::string> parts;
    for (std::string part; std::getline(whole, part, '+');) parts.push_back(part);
    return parts;
}

// Those of one note; a rest has none.
std::vector<Tone> TonesOf(const std::string& note, const Tone& like, float up) {
    std::vector<Tone> tones;
    if (note == ".") return tones;
    for (const std::string& pitch : SplitAtPlus(note)) {
        Tone& tone = tones.emplace_back(like);
        // An "x" keeps the voice's own pitch, and "up" doesn't move it.
        if (pitch != "x") tone.pitch.from = tone.pitch.to = PitchOf(pitch) * HigherBy(up);
    }
    return tones;
}

float EndOf(const Tone& tone) { return tone.at + tone.seconds; }

}

Score::Score(std::string_view file, std::string_view text) {
    for (const TextLine& line : TextLine::Read(file, text)) line.Guard([&] { Read(line); });
    m_IsLoop ? RingOnAtStart() : RingOut();
}

void Score::RingOut() {
    // Grows the length until the last tone or echo has ended; it never shrinks, so rests at the
    // end stay.
    for (const Tone& tone : m_Whole.tones) m_Whole.length = std::max(m_Whole.length, EndOf(tone));
}
void Score::RingOnAtStart() {
    std::vector<Tone> ringing;
    // In a loop of 4 seconds, a tone at 3.5 that lasts 1 second gets a copy at -0.5, whose second
    // half sounds at the start. The copies are gathered apart, as adding to the list while walking
    // it could invalidate the walk.
    for (const Tone& tone : m_Whole.tones)
        if (EndOf(tone) > m_Whole.length) ringing.emplace_back(tone).at -= m_Whole.length;
    m_Whole.tones.insert(m_Whole.tones.end(), ringing.begin(), ringing.end());
}

void Score::Read(const TextLine& line) {
    const std::string& word = line[0];
    if (word == "beat") {
        m_Beat = line.Number(1);
    } else if (word == "apart") {
        m_ShortestGap = line.Number(1);
    } else if (word == "loop") {
        m_IsLoop = true;
    } else if (word == "takes") {
        // The first number is required, so there is at least one take; DescribedClip divides by
        // their count.
        m_Takes = {line.Number(1)};
        for (std::size_t i = 2; i < line.Count(); i++) m_Takes.push_back(line.Number(i));
    } else if (word == "part") {
        // A map doesn't move its entries, so the pointer holds while more parts are added. A name
        // used again continues its part.
        m_Part = &m_Parts[line[1]];
    } else if (word == "play") {
        PlayParts({line.Words().begin() + 1, line.Words().end()});
    } else if (word == "voice") {
        std::vector<Voice>& layers = m_Voices[line[1]];
        for (const Voice& layer : VoicesOf(line, 2)) layers.push_back(layer);
    } else {
        const auto notes = std::ranges::find(line.Words(), "notes");
        for (const Voice& voice : VoicesOf(line, 0))
            notes == line.Words().end() ? AddTone(voice) : AddTune(voice, {notes + 1, line.Words().end()});
    }
}

std::vector<Score::Voice> Score::VoicesOf(const TextLine& line, std::size_t first) const {
    const auto known = m_Voices.find(line[first]);
    if (known == m_Voices.end()) {
        const std::optional<Tone::Wave> wave = Tone::WaveNamed(line[first]);
        if (!wave) throw std::invalid_argument("there is no voice '" + line[first] + "'");
        Voice voice{.tone = {.wave = *wave}};
        Describe(voice, line, first + 1);
        return {voice};
    }
    std::vector<Voice> layers = known->second;
    for (Voice& layer : layers) {
        // The stored volume is set aside so that one on this line acts as a share of it: .8 as
        // described and .5 here make .4, and without a volume here it stays .8.
        const float usual = std::exchange(layer.tone.volume, 1);
        Describe(layer, line, first + 1);
        layer.tone.volume *= usual;
    }
    return layers;
}

void Score::Describe(Voice& voice, const TextLine& line, std::size_t word) {
    Tone& tone = voice.tone;
    // Each key lists where its numbers go, in order. "low 4000 400" fills from and to, and a
    // missing number throws.
    const std::map<std::string_view, std::vector<float*>> keys = {
        {"at", {&tone.at}},
        {"for", {&tone.seconds}},
        {"volume", {&tone.volume}},
        {"attack", {&tone.attack}},
        {"fade", {&tone.fade}},
        {"pitch", {&tone.pitch.from, &tone.pitch.to}},
        {"low", {&tone.low.from, &tone.low.to}},
        {"high", {&tone.high.from, &tone.high.to}},
        {"wobble", {&tone.wobbleRate, &tone.wobbleDepth}},
        {"echo", {&voice.echoAfter, &voice.echoShare}},
        {"up", {&voice.up}},
        {"lilt", {&voice.lilt}},
        {"times", {&voice.times}},
    };
    while (word < line.Count() && line[word] != "notes") {
        const auto key = keys.find(line[word]);
        if (key == keys.end()) throw std::invalid_argument("unknown word '" + line[word] + "'");
        word++;
        for (float* value : key->second) *value = line.Number(word++);
    }
}

void Score::AddTone(const Voice& voice) {
    Add(voice, {voice.tone});
    // An echo isn't counted, so the next part starts on time and the echo rings into it.
    m_Part->length = std::max(m_Part->length, EndOf(voice.tone));
}

void Score::AddTune(const Voice& voice, const std::vector<std::string>& notes) {
    std::vector<Tone> tune;
    std::size_t sounding = 0; // how many of them make up the last note
    int beats = 0;
    const auto add = [&](const std::string& note) {
        Tone like = voice.tone;
        like.at += m_Beat * static_cast<float>(beats);
        // With a lilt of .4, four notes in a row are scaled by 1, .6, .8 and .6.
        like.volume *= 1 - voice.lilt * (beats % 4 == 0 ? 0 : beats % 2 == 0 ? 0.5f : 1);
        const std::vector<Tone> tones = TonesOf(note, like, voice.up);
        tune.insert(tune.end(), tones.begin(), tones.end());
        sounding = tones.size();
    };
    const auto hold = [&] {
        // After a rest, or before the first note, sounding is 0 and "-" only lets time pass.
        for (Tone& held : std::span(tune).last(sounding)) held.seconds += m_Beat;
    };
    // The fraction is dropped, so 2.9 plays twice. Beats run on through the repeats, and a "-" at
    // the start of one holds the last note of the one before.
    for (int time = 0; time < static_cast<int>(voice.times); time++)
        for (const std::string& note : notes) {
            if (note == "|") continue;
            note == "-" ? hold() : add(note);
            beats++;
        }
    Add(voice, tune);
    // Counted in beats, not by how long the notes ring: 8 beats of .16 take 1.28 seconds.
    m_Part->length = std::max(m_Part->length, voice.tone.at + m_Beat * static_cast<float>(beats));
}

void Score::Add(const Voice& voice, const std::vector<Tone>& tones) {
    for (const Tone& tone : tones) {
        m_Part->tones.push_back(tone);
        if (voice.echoShare <= 0) continue;
        Tone& echo = m_Part->tones.emplace_back(tone);
        echo.at += voice.echoAfter;
        echo.volume *= voice.echoShare;
    }
}

void Score::PlayParts(const std::vector<std::string>& names) {
    m_Part = &m_Whole;
    for (const std::string& together : names) {
        // Taken before the inner loop, so parts joined by "+" start together and the longest sets
        // the next start. With a theme of 4 seconds and an answer of 3, "theme answer theme+drums"
        // starts at 0, 4 and 7.
        const float start = m_Whole.length;
        for (const std::string& name : SplitAtPlus(together)) {
            const auto part = m_Parts.find(name);
            if (part == m_Parts.end()) throw std::invalid_argument("there is no part '" + name + "'");
            // A copy is shifted, so the part keeps its own times and can be played again.
            for (Tone tone : part->second.tones) {
                tone.at += start;
                m_Whole.tones.push_back(tone);
            }
            m_Whole.length = std::max(m_Whole.length, start + part->second.length);
        }
    }
}
