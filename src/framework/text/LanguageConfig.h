#pragma once
#include "engine/json/Json.h"
#include "framework/objects/SingletonObject.h"

// Texts from a file of the assets instead of the database, in the device's language.
class LanguageConfig : public SingletonObject<LanguageConfig> {
    COMPONENT(LanguageConfig)
public:
    void LoadLanguage();
    Text FindTextByLanguage(const Text& key); // empty when there is none

protected:
    void OnStart() override { LoadLanguage(); }

private:
    json::Node m_Texts;
};
