#pragma once
#include "engine/ui/UI.h"
#include "engine/values/Map.h"

// A count of one kind of event token.
class Token : public Component {
    COMPONENT(Token)
public:
    void SetToken(const Text& name, int count);
    void SetTokenByName(const Text& name, const Map<Text, int>& tokens) { SetToken(name, tokens.Get(name)); }
    void SetFirstValue(const Map<Text, int>& tokens);

private:
    Ref<Label> txtCount;
    Ref<Image> imgToken;
};

// The player's event tokens, in the header.
class TokenInfo : public Component {
    COMPONENT(TokenInfo)
public:
    void ShowTokenInfo(const Map<Text, int>& tokens);

private:
    Ref<Token> tokenGold, tokenSilver;
};
