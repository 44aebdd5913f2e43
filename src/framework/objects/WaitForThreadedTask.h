#pragma once
#include "engine/core/Routine.h"

// Starts the task on a thread of its own; it must not touch any object. What it throws arrives in the routine that
// waits:
//
//     Job task = WaitForThreadedTask([rows] { Encode(rows); });
//     co_await task;
inline Job WaitForThreadedTask(std::function<void()> task) { return RunJob(std::move(task)); }
