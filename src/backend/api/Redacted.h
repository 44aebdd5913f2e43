#pragma once
#include <string>

// An address, body or answer for the log: texts named "token" or "..._token" are left out.
std::string Redacted(std::string text);
