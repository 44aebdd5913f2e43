#pragma once

// What outlives a world in this process is again as it was when the process began. Done after every test.
void ForgetWhatOutlivesTheWorld();
