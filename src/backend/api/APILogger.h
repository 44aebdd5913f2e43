#pragma once
#include "engine/values/Text.h"

// Hears how long each request to the backend took.
class APILogger {
public:
    virtual ~APILogger() = default;
    virtual void LogTime(const Text& path, float time) = 0;
};

class HMAPILogger : public APILogger {
public:
    void LogTime(const Text& path, float time) override;
};
