#pragma once

// Operators choose the home button's tab by these numbers. Resource sells shards.
enum class ShopTab { Resource, Gold, Ruby, Royal_Boosters, Pack, Offer = 6 };
