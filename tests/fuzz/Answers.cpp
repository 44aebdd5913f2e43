// Gives the game answers of a backend that went wrong, and looks at the screens that show them. docs/checks.md tells
// how to run it. An input is text: what was asked, the screen, then on its own lines the answer:
//
//     /v2/mail/get_mail PopupMailbox
//     {"success": 1, "data": {"mail_list": []}}
#include <gtest/gtest.h>

#include <random>

#include "backend/account/AccountCalls.h"
#include "backend/account/ChallengeTop.h"
#include "backend/account/ConfigSync.h"
#include "backend/account/Mail.h"
#include "backend/api/APIService.h"
#include "backend/boards/BoardCalls.h"
#include "backend/operations/GiftOperations.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "economy/items/NewItems.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/core/Statics.h"
#include "engine/json/Json.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/FreshStart.h"
#include "support/Places.h"
#include "support/RemoteValues.h"

// Provided by libFuzzer, which leaves the declaration to its user. It changes the bytes in place
// and returns their new size, at most the last argument.
extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t most);

namespace {

using json::Node;
using Dice = std::mt19937;

struct Input {
    std::string question, screen, answer;

    // Splits at the first line break and at the first space before it, so the answer may contain
    // both. Without either the result is an empty Input, which LLVMFuzzerTestOneInput turns away.
    // Write is the inverse for text that was split.
    static Input Read(std::string_view text) {
        const std::size_t line = text.find('\n'), space = text.substr(0, line).find(' ');
        if (line == text.npos || space == text.npos) return {};
        return {std::string(text.substr(0, space)), std::string(text.substr(space + 1, line - space - 1)),
                std::string(text.substr(line + 1))};
    }
    std::string Write() const { return question + " " + screen + "\n" + answer; }
};

// ---- asking

using Done = std::function<void()>;
// Makes a callback of whatever response type a call wants, and ignores success and content: a
// refused answer is an answer, too. It copies done, because the Done that Ask passes is a
// temporary that is gone before a later frame brings the answer.
template <class Response>
ResponseCallback<Response> Then(const Done& done) {
    return [done](bool, int, const Response*) { done(); };
}

// The path is both the key by which Ask finds an entry and the address under which the backend
// holds the answer. It must be the one the call really requests, or the prepared answer is not
// used. The lambdas capture nothing, so they fit a plain function pointer.
constexpr struct {
    std::string_view path;
    void (*ask)(const Done& done);
} kQuestions[] = {
    {"/api/login_device", [](const Done& done) { APIHelper::LoginDevice(Then<LoginResponse>(done)); }},
    {"/api/login_with_fb", [](const Done& done) { APIHelper::LoginWithFB({}, 0, Then<FBLoginResponse>(done)); }},
    {"/api/register_with_fb", [](const Done& done) { APIHelper::RegisterWithFB({}, Then<FBRegisterResponse>(done)); }},
    {"/api/update_version", [](const Done& done) { APIHelper::UpdateGameVersion([done](bool) { done(); }); }},
    {"/challenge/get_top_pack",
     [](const Done& done) { APIHelper::GetTopChallenge(1, Then<GetTopChallengeResponse>(done)); }},
    {"/player/update_player_data",
     [](const Done& done) { APIHelper::UpdatePlayerData({}, Then<UpdatePlayerDataResponse>(done)); }},
    {"/v2/arena/get_list",
     [](const Done& done) { APIHelper::PreloadArenaTop(0, 0, 0, Then<V2_ArenaTopResponse>(done)); }},
    {"/v2/giftcode/get_gift_code",
     [](const Done& done) { APIHelper::RedeemGiftCode("GIFT", Then<RedeemGiftCodeResponse>(done)); }},
    {"/v2/leaderboard/get_top",
     [](const Done& done) { APIHelper::GetLeaderBoard(Then<V2_GetLeaderBoardResponse>(done)); }},
    {"/v2/mail/get_mail", [](const Done& done) { APIHelper::GetMail(0, Then<V2_GetMailResponse>(done)); }},
    {"/v2/player/check_name", [](const Done& done) { APIHelper::ChangeName("Name", Then<ChangeNameResponse>(done)); }},
    {"/v2/player/load_player_data",
     [](const Done& done) { APIHelper::LoadPlayerData("", "", Then<LoadAllGearsResponse>(done)); }},
    {"/country",
     [](const Done& done) {
         // Points the request at the path under which Ask has placed the answer.
         APIHelper::API_GET_COUNTRY = APIService::Url("/country");
         APIHelper::RequestCountry([done](const Text&) { done(); });
     }},
};

void Ask(const Input& input, Backend& backend) {
    // The configuration is not asked for by a call: its values are put in place directly, with
    // nothing to wait for.
    if (input.question == MyFirebase::FILE_NAME) return UseRemoteValues(input.answer);
    // The answer has to be in place before the question is asked. The search below needs no check
    // for a miss, since LLVMFuzzerTestOneInput lets only known questions through.
    backend.On(input.question, {.body = input.answer});
    const auto question = std::ranges::find(kQuestions, input.question, [](const auto& q) { return q.path; });
    bool isAnswered = false;
    question->ask([&] { isAnswered = true; });
    Await(World::Get(), [&] { return isAnswered; });
}

// ---- looking

void PressSomething(Dice& dice) {
    // Gathers the centres of those buttons that nothing else covers, so a tap lands on what a
    // player could reach. If there are none, nothing is pressed and the dice are not rolled.
    std::vector<Vec2> buttons;
    for (const Button* button : Object::FindAllOfType<Button>())
        if (Finger::WhatCovers(*button->GetObject()) == button->GetObject())
            buttons.push_back(UIRect::Of(*button->GetObject()).CanvasCenter());
    if (!buttons.empty()) Finger::Tap(buttons[dice() % buttons.size()]);
}

// Frames of a fixed length make a run independent of the machine's speed: Pass(0.4) takes four of
// them.
void Pass(double seconds) {
    constexpr double kFrame = 0.1;
    for (double passed = 0; passed < seconds; passed += kFrame) World::Get().Frame(kFrame);
}

void Look(const Input& input) {
    constexpr int kPresses = 6;
    const auto place = std::ranges::find(Places::kAll, input.screen, &Places::Place::screen);
    // Seeded from the answer, so the same input presses the same buttons again and a crash can be
    // repeated.
    Dice dice(static_cast<unsigned>(std::hash<std::string>()(input.answer)));
    place->open();
    // Gives the screen time to open before the first tap. With six presses of 0.4 seconds each, a
    // look lasts 3.9 seconds.
    Pass(1.5);
    for (int i = 0; i < kPresses; i++) {
        PressSomething(dice);
        Pass(0.4);
    }
}

void Play(const Input& input) {
    OpenDatabase database(Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    Database::Get().Run("pragma synchronous = off"); // nobody needs it afterwards
    Backend backend;
    // The fixed clock and the seed below keep a run from depending on the day or on chance.
    Time::SetWallClock(DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 12}, DateTime::Kind::Utc));
    Random::Seed(1);
    OfflineMgr::InitData();
    const auto player = DBHelper::GetPlayer();
    const auto save = DBHelper::GetGameData();
    // The player, the save and the token below must all carry the same id, or the answers would
    // belong to someone else.
    player->id = save->playerId = Backend::kFirstId;
    save->level = 12;
    save->gold = save->ruby = 100'000;
    DBHelper::SavePlayer(player);
    DBHelper::ReplaceGameData(save);
    APIHelper::SetPlayerToken(Backend::TokenOf(Backend::kFirstId));
    for (const int hero : {2, 5}) DBHelper::SavePlayerHero(NewItems::Hero(hero));
    // Each configured room gets a row at level 1, so screens find rooms to show.
    for (const auto& config : DBHelper::GetList<DBRoomConfig>()) {
        const auto room = DBHelper::GetPlayerRoom(config->roomId);
        room->level = 1;
        DBHelper::AddNewItem(room);
    }
    UpdateTaskMgr::getInstance()->pauseTask = true;
    // The answer has to be taken in before the screen opens, as it is the screen's view of that
    // data which is tested.
    Ask(input, backend);
    Look(input);
}

// A wrong answer may be refused with these words, but no screen may stumble over one that was taken.
void StopAtAnError(std::string_view error) {
    // Compared with the beginning of the message only: "mail without an id" would pass as a
    // refusal, "a broken mail" would not.
    constexpr std::string_view kRefusals[] = {"answer of the backend", "configuration", "mail", "country"};
    if (std::ranges::any_of(kRefusals, [&](auto refusal) { return error.starts_with(refusal); })) return;
    std::fprintf(stderr, "The game logged an error: %.*s\n", static_cast<int>(error.size()), error.data());
    // libFuzzer takes the abort for a crash and keeps the input. The message is printed first
    // because the log's own sink is silent.
    std::abort();
}

// ---- going wrong: an answer keeps its shape, but for one place

class Wrong {
public:
    // The dice are shared with the caller, so successive changes draw from one sequence instead of
    // repeating each other.
    explicit Wrong(Dice& dice) : m_Dice(dice) {}

    std::string Answer(const std::string& text) {
        const Node answer = Node::Parse(text);
        // Picks one node by its number in the order in which Copy visits them, parents before
        // children. {"success": 1, "data": {"mail_list": []}} has four: a draw of 2 passes the
        // root and "success" and changes "data".
        m_Left = Below(Count(answer));
        return Copy(answer).Write();
    }

private:
    // The count must be at least 1, as it is a divisor. Count keeps to that because it includes
    // the node itself.
    int Below(int count) { return static_cast<int>(m_Dice() % static_cast<unsigned>(count)); }
    static int Count(const Node& node) {
        int count = 1;
        for (const Node& item : node) count += Count(item);
        return count;
    }
    Node Copy(const Node& node) {
        // Counts down once per visited node. After the change the number is negative, so no other
        // node is hit, and the changed node's children are not visited.
        if (m_Left-- == 0) return Change(node);
        if (node.GetKind() != Node::Kind::Array && node.GetKind() != Node::Kind::Object) return node;
        const bool isObject = node.GetKind() == Node::Kind::Object;
        Node copy = isObject ? Node::Object() : Node::Array();
        for (const Node& item : node) isObject ? copy.Set(item.Name(), Copy(item)) : copy.Add(Copy(item));
        return copy;
    }
    Node Change(const Node& node) {
        const Text text = node.GetKind() == Node::Kind::Text ? node.AsText() : Text();
        // Text that holds JSON of its own is parsed and changed in one place within. The inner
        // Answer resets m_Left but leaves it negative, so the outer copy goes on without a second
        // change. Text that only looks like JSON may throw JsonError, which the mutator catches.
        if (text.starts_with('{') || text.starts_with('[')) return Text(Answer(text)); // a level within its row
        // Half of the lists are repeated and half of the texts scrambled. The others, and all
        // remaining kinds, are replaced by an odd value, so a list may turn into a number.
        if (node.GetKind() == Node::Kind::Array && Below(2)) return Repeat(node);
        if (!text.empty() && Below(2)) return Text(Scramble(text));
        return Odd();
    }
    Node Repeat(const Node& list) {
        Node longer = Node::Array();
        // One time in four the list is repeated 100 times, so two mails become 200. Otherwise it
        // is taken 0 to 3 times, where 0 empties it and 1 leaves it as it was.
        for (int times = Below(4) ? Below(4) : 100; times > 0; times--)
            for (const Node& item : list) longer.Add(item);
        return longer;
    }
    static std::string Scramble(std::string text) {
        const std::size_t size = text.size();
        // Makes room for the text to grow: five bytes get a buffer of 18. The mutator returns how
        // many it used, and the rest is cut off. The result need not be valid UTF-8.
        text.resize(2 * size + 8);
        text.resize(LLVMFuzzerMutate(reinterpret_cast<std::uint8_t*>(text.data()), size, text.size()));
        return text;
    }
    Node Odd() {
        // Values that fit the format but hardly the field: numbers at the limits of their types,
        // texts that almost read as numbers, markup, dates at the ends of the calendar and a very
        // long word. New entries are drawn as well, since the size is taken from the table.
        static const Node kOdd[] = {{},
                                    0,
                                    1,
                                    -1,
                                    7,
                                    100,
                                    INT_MAX,
                                    INT_MIN,
                                    INT64_MAX,
                                    0.5,
                                    -1e30,
                                    1e300,
                                    true,
                                    false,
                                    "",
                                    "0",
                                    "-1",
                                    "999999999999",
                                    "1/0",
                                    "x^x",
                                    "<b>",
                                    "%s",
                                    "<size=99>",
                                    "../../x",

                                    "a,b,,c",
                                    "2026-03-01T12:00:00Z",
                                    "level",
                                    "nan",
                                    "{}",
                                    "[]",
                                    "en",
                                    "0001-01-01",
                                    "9999-12-31",
                                    Node::Array(),
                                    Node::Object(),
                                    Text(std::string(3000, 'W'))};
        return kOdd[Below(static_cast<int>(std::size(kOdd)))];
    }

    Dice& m_Dice;
    // Nodes still to be passed before the one to change; negative once that is done.
    int m_Left = 0;
};

}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Keeps the log quiet over thousands of inputs; errors still reach StopAtAnError through the
    // watcher.
    Log::SetSink([](Log::Level, std::string_view) {});
    Log::WatchErrors(StopAtAnError);
    return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t most, unsigned seed) {
    Dice dice(seed);
    // Read copies the parts into strings, so data can be overwritten at the end.
    Input input = Input::Read({reinterpret_cast<char*>(data), size});
    // One time in eight the same answer is tried on another screen.
    if (dice() % 8 == 0) input.screen = Places::kAll[dice() % std::size(Places::kAll)].screen;
    try {
        // One to three changes, each applied to the result of the one before, so a later one may
        // fall within an earlier.
        for (unsigned changes = 1 + dice() % 3; changes > 0; changes--) input.answer = Wrong(dice).Answer(input.answer);
    } catch (const JsonError&) {
        // An answer that is not JSON has no shape to keep and is mutated as plain bytes. Nothing
        // has been written to data yet, so a newly drawn screen is dropped here.
        return LLVMFuzzerMutate(data, size, most);
    }
    const std::string text = input.Write();
    // A repeated list can easily outgrow the limit. The input then stays as it was, because data
    // is still untouched.
    if (text.size() > most) return size;
    std::ranges::copy(text, data);
    return text.size();
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const Input input = Input::Read({reinterpret_cast<const char*>(data), size});
    const bool isKnown = input.question == MyFirebase::FILE_NAME ||
                         std::ranges::count(kQuestions, input.question, [](const auto& q) { return q.path; });
    // This check is what allows Ask and Look to use the results of their searches unchecked. The
    // -1 tells libFuzzer not to keep the input in its corpus.
    if (!isKnown || !std::ranges::count(Places::kAll, input.screen, &Places::Place::screen)) return -1;
    Play(input);
    // Runs after Play has returned and its database and backend are gone. All inputs share one
    // process, so anything left over would make a result depend on the inputs before it.
    ForgetWhatOutlivesTheWorld();
    Statics::Reset(Statics::Kind::OfTheBuild);
    return 0;
}
