/*
 * Plays a piece's clip when the piece is no more than 4 units outside the view. Farther off it
 * returns before loading, so a wrong clip name is reported only near the view.
 */
#include "ingame/pieces/PieceSound.h"

#include "framework/sound/SoundManager.h"
#include "heroes/run/InGameManager.h"

void PlayPieceSound(const Component& piece, const std::string& clip) {
    constexpr float kHeardFrom = 4; // beside the view
    if (!InGameManager::CheckPointInsideScreen(piece.Position().x, piece.Position().y, kHeardFrom)) return;
    if (const ClipRef sound = Clip::Load("Audio/pieces/" + clip))
        SoundManager::getInstance()->PlaySound(sound);
    else
        Log::Error("there is no sound " + clip);
}
