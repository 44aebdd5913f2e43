#pragma once
#include "engine/ui/UI.h"
#include "engine/values/Map.h"

// The player's tokens of events, a counter for each kind.
class TokenInfo : public Component {
    COMPONENT(TokenInfo)
public:
    void ShowTokenInfo(const Map<Text, int>& tokens);
};
