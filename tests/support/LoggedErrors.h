#pragma once
#include <string>

// A test fails on every error that is logged while it runs, also on an exception that a guard caught, unless it says
// so:
void ExpectError(std::string part); // one or more that contain this text must come
void AllowError(std::string part);  // they may come

void CheckLoggedErrors(); // done after every test
