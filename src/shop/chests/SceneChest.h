#pragma once
#include "backend/records/ShopResponses.h"
#include "framework/scenes/MyScene.h"

class ChestBox;
struct ChestResultData;

// The chest room: opens the chests that the player owns, gets free or buys, and shows what was in them.
class SceneChest : public MyScene {
    COMPONENT(SceneChest)
public:
    List<Ref<ChestBox>> listChestBox;

    static void OpenScene();
    static bool isChestOpen();  // the room is built
    static bool CanOpenChest(); // without paying

protected:
    void OnStart() override;

private:
    void UpdateListChest();
    ResponseCallback<OpenChestResponse> ShowResult(const Text& type, int numForRuby = 0);
    void Reveal(const Text& type, int numForRuby, const ChestResultData& result);
    void OpenForRuby(const Text& type, int num);
};
