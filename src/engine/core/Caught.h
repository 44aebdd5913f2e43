#pragma once
#include <exception>
#include <string_view>

// Who hears, besides the log, of an exception that a guard has caught; `hook` is what was running.
namespace Caught {
using Listener = void (*)(std::string_view hook, const std::exception& error);
inline Listener listener = nullptr;
}
