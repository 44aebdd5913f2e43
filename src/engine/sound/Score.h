#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/sound/Tone.h"

class TextLine;

// What a .sound text says, one voice a line:
//
//     noise for .15 volume .9 low 4000 400       a shot: noise, ever duller
//     square for .12 pitch 220 60                a tone that falls
//
// Waves: sine, triangle, square, saw, noise. Keys: at SECOND, for SECONDS, volume V, pitch FROM TO, low FROM TO (cuts
// what is higher), high FROM TO (what is lower), attack SECONDS, fade POWER (0: loud to the end), wobble RATE DEPTH,
// echo SECONDS SHARE.
//
//     takes 1 .96 1.03                           how high it is, each time it is played
//     apart .07                                  so many seconds lie at least between two of its starts
//     loop                                       its end leads to its start, where all still rings that has begun
//
// Tunes:
//
//     beat .16                                   from here on, the length of a note
//     triangle for .3 notes c4 . e4 - e4+g4      "." is silent, "-" holds, "+" makes a chord, "x" has the voice's own
//                                                pitch, "|" is for the eye; `times N` repeats them
//     voice harp triangle for .9 fade 3          "harp" now is a voice; a second such line adds to it
//     harp volume .5 notes c4 g4                 half as loud as it was described
//     part theme                                 the lines below make up a part, with times of its own
//     play theme answer theme+drums              the parts, one after the other, or together
//
// `up SEMITONES` moves a voice's notes; with `lilt SHARE` those between the beats are that much quieter.
class Score {
public:
    Score(std::string_view file, std::string_view text); // logs mistakes with file and line

    const std::vector<Tone>& Tones() const { return m_Whole.tones; } // of a loop, some begin before its start
    float Length() const { return m_Whole.length; }
    const std::vector<float>& Takes() const { return m_Takes; }
    float ShortestGap() const { return m_ShortestGap; }
    bool IsLoop() const { return m_IsLoop; }

private:
    struct Voice {
        Tone tone;
        float up = 0, lilt = 0, times = 1, echoAfter = 0, echoShare = 0;
    };
    struct Part {
        std::vector<Tone> tones;
        float length = 0;
    };

    void Read(const TextLine& line);
    std::vector<Voice> VoicesOf(const TextLine& line, std::size_t first) const;
    static void Describe(Voice& voice, const TextLine& line, std::size_t word);
    void AddTone(const Voice& voice);
    void AddTune(const Voice& voice, const std::vector<std::string>& notes);
    void Add(const Voice& voice, const std::vector<Tone>& tones);
    void PlayParts(const std::vector<std::string>& names);
    void RingOut();
    void RingOnAtStart();

    std::map<std::string, std::vector<Voice>> m_Voices;
    std::map<std::string, Part> m_Parts;
    Part m_Whole;
    Part* m_Part = &m_Whole; // that the lines belong to
    std::vector<float> m_Takes{1};
    float m_Beat = 0.2f, m_ShortestGap = 0.03f;
    bool m_IsLoop = false;
};
