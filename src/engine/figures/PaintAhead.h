#pragma once

// Starts the Painters on every figure and drawing that the assets hold, while the first screens are shown. Frames go
// on meanwhile, and what one of them needs comes first.
void PaintAhead();
