/*
 * Shows a token as a count and a picture, which is looked up by the name in lower case, and fills
 * the pair of gold and silver from one map.
 */
#include "features/events/TokenInfo.h"

#include "engine/values/Case.h"
#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(Token, Component, FIELDS(txtCount, imgToken), METHODS())
REFLECT_COMPONENT(TokenInfo, Component, FIELDS(tokenGold, tokenSilver), METHODS())

void Token::SetToken(const Text& name, int count) {
    txtCount->SetText(std::to_string(count));
    GameUtils::LoadToken(imgToken->GetObject(), ToLower(name));
}

void Token::SetFirstValue(const Map<Text, int>& tokens) {
    // Of several kinds just the map's first is shown. An empty map leaves the count and picture
    // unchanged.
    if (!tokens.empty()) SetToken(tokens.begin()->key, tokens.begin()->value);
}

void TokenInfo::ShowTokenInfo(const Map<Text, int>& tokens) {
    tokenGold->SetTokenByName("gold", tokens);
    tokenSilver->SetTokenByName("silver", tokens);
}
