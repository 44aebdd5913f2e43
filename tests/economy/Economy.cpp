/*
 * Sets up a fresh player in the database and describes what he owns, and which tasks are pending,
 * as short texts that are easy to compare. NewPlayer has to come first, as it creates the parts of
 * the save that Holdings reads.
 */
#include "economy/Economy.h"

void Economy::NewPlayer() {
    DBHelper::ClearAllPlayerData();
    const auto player = std::make_shared<DBPlayer>();
    player->id = 1;
    DBHelper::SavePlayer(player);
    const auto save = std::make_shared<DBGameData>();
    save->playerId = 1;
    save->level = 1;
    // Holdings reads data, stamina and material without asking whether they are there, so all
    // three are created here.
    save->data.emplace();
    save->stamina.emplace().type = DBStamina::kRegenerates;
    save->material.emplace();
    DBHelper::SaveGameData(save);
}

std::string Economy::Holdings() {
    const auto save = DBHelper::GetGameData();
    if (!save) return "nothing";
    std::string text = "level " + std::to_string(save->level);
    const std::pair<const char*, std::int64_t> balances[] = {{"exp", save->exp},
                                                             {"gold", save->gold},
                                                             {"ruby", save->ruby},
                                                             {"revive", save->revive},
                                                             {"stamina", save->stamina->value},
                                                             {"material", save->material->m},
                                                             {"skill points", save->data->skillpoint},
                                                             {"shop tokens", save->shop_token}};
    for (const auto& [name, amount] : balances)
        if (amount != 0) text += ", " + std::string(name) + " " + std::to_string(amount);
    return text;
}

std::string Economy::Tasks() {
    std::string text;
    for (const auto& task : DBService::GetPendingUpdateTask(0))
        text += (text.empty() ? "" : " ") + task->name_code.substr(std::string("task_").size());
    return text;
}
