#include "framework/text/LanguageConfig.h"

#include "engine/resources/Resources.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(LanguageConfig, Component, FIELDS(), METHODS(LoadLanguage))

void LanguageConfig::LoadLanguage() {
    m_Texts = json::Node::Object();
    const auto text = Resources::ReadText("Data/tile_riddle_language");
    if (!text) return Log::Error("File not found: tile_riddle_language");
    World::Guard("Data/tile_riddle_language", [&] { m_Texts = json::Node::Parse(*text); });
}

Text LanguageConfig::FindTextByLanguage(const Text& key) {
    if (m_Texts.IsNull()) LoadLanguage();
    return m_Texts[key][MyUtils::GetLanguageCode()].AsText("");
}
