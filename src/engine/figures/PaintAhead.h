#pragma once

// Starts the Painters, and from then on has them paint what the scene may show: all its objects, hidden and pooled ones
// too, and the templates that their fields lead to. Other pictures give up their pixels.
void PaintAhead();
