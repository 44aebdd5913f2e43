/*
 * Types a story by giving the label an ever longer part of it, with a pause after each step.
 * ChangeText clears the label and schedules Start_PlayText, which starts the routine.
 */
#include "shell/widgets/UITextTypeWriter.h"

#include "engine/values/Utf8.h"

REFLECT_COMPONENT(UITextTypeWriter, Component,
                  FIELDS(text, playOnAwake, delayToStart, delayBetweenChars, delayAfterPunctuation), METHODS())

void UITextTypeWriter::OnCreate() {
    if (!text) text = GetComponent<Label>();
    if (playOnAwake) ChangeText(text->GetText(), delayToStart);
}

void UITextTypeWriter::ChangeText(const Text& newStory, float startDelay) {
    StopAllRoutines();
    // A start that still waits for its delay must go too, or two routines would type the new
    // story.
    CancelCalls();
    story = newStory;
    text->SetText("");
    CallLater(&UITextTypeWriter::Start_PlayText, startDelay);
}

Routine UITextTypeWriter::PlayText() {
    for (std::size_t typed = 0; typed < story.size();) {
        const bool isAfterPunctuation = typed > 0 && (story[typed - 1] == ',' || story[typed - 1] == '.');
        const float delay = isAfterPunctuation ? delayAfterPunctuation : delayBetweenChars;
        if (isAfterPunctuation) co_await Seconds(delay);
        // Steps over a whole character, since a cut inside a multi-byte one would give the label
        // broken UTF-8.
        typed = Utf8::Next(story, typed);
        text->SetText(story.substr(0, typed));
        co_await Seconds(delay);
    }
    if (const auto finish = OnFinishTextCallback) finish();
}
