/*
 * Reports the install and the store purchases to a server, and keeps each record in Preferences so
 * that it outlasts a failed request or the end of the game. A record is stored first and then
 * posted. An accepted purchase is forgotten, while an accepted install sets a flag that stops
 * further sending. InitSDK supplies the game id and token that requests carry, then
 * CheckReSendMissingRequest tries again whatever still waits.
 */
#include "services/analytics/QuenlowGameUA.h"

#include "engine/http/Http.h"
#include "engine/json/Json.h"
#include "engine/resources/Preferences.h"
#include "engine/values/Guid.h"
#include "engine/values/Number.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/Settings.h"
#include "services/analytics/MyAdjust.h"

namespace {

constexpr char UA_ADVERTISING_ID[] = "ua_advert_id";
constexpr char UA_SAVED_GAME_USER[] = "ua_saved_game_user";
constexpr char UA_SENT_TO_SERVER[] = "ua_sent_to_server";  // above 0: accepted
constexpr char kPendingPurchases[] = "iap_data_need_send"; // their transaction ids; each names a record
constexpr char UA_API[] = "/user-acquisition";
constexpr char UA_API_PURCHASE[] = "/iap";

Text& ua_game_id = Resettable<Text>("");
Text& ua_token = Resettable<Text>("");

// ---- requests. Neither the token nor what is sent is logged.

bool IsAccepted(const std::string& path, const HttpResponse& response) {
    // A good HTTP status isn't enough: the body must also be JSON whose "status" is 1. An answer
    // of 200 with {"status":0} is logged and counts as refused, so its record stays for another
    // try.
    if (!response.IsOk()) {
        Log::Warning("User acquisition: " + path + ": " +
                     (response.networkError.empty() ? std::to_string(response.status) : response.networkError));
        return false;
    }
    try {
        const json::Node answer = json::Node::Parse(response.body);
        if (answer["status"].AsInt() == 1) return true;
        Log::Warning("User acquisition: " + path + " - error_code: " + answer["error_code"].AsText("") +
                     " - Msg: " + answer["msg"].AsText(""));
    } catch (const JsonError& e) {
        Log::Warning("User acquisition: " + path + ": " + e.what());
    }
    return false;
}

void Send(const std::string& path, const std::string& record,
          const std::function<void(const HttpResponse&)>& onAnswer) {
    // Both values are escaped because they stand in the URL's query, where a character such as &
    // would otherwise end the parameter.
    const std::string query = "?game_id=" + Http::Escape(ua_game_id) + "&token=" + Http::Escape(ua_token);
    Http::Send({.method = HttpRequest::Method::Post,
                .url = QuenlowGameUA::HOST + path + query,
                .headers = {{"Content-Type", "application/json"}},
                .body = record,
                .timeout = 0},
               onAnswer);
}
// Runs onAccepted only after the server has accepted the record. After a refusal or a network
// error nothing more happens here, and what is stored stays as it was.
void Post(const std::string& path, const std::string& record, const std::function<void()>& onAccepted) {
    Send(path, record, [path, onAccepted](const HttpResponse& response) {
        if (IsAccepted(path, response)) onAccepted();
    });
}

// Uses the id remembered from an earlier call, else asks for one and stores it before going on.
// What is passed as goOn must own its data, as it is copied into the callback.
void WithAdvertisingId(const std::function<void(const Text&)>& goOn) {
    const Text known = Preferences::GetText(UA_ADVERTISING_ID);
    if (!known.empty()) return goOn(known);
    QuenlowGameUA::CheckAdvertisingId([goOn](const Text& id) {
        Preferences::SetText(UA_ADVERTISING_ID, id);
        goOn(id);
    });
}

// ---- purchases that wait

std::vector<std::string> Pending() {
    std::vector<std::string> ids;
    // With nothing stored, "[]" gives an empty list. Text that can't be parsed gives one too, and
    // the next SetPending writes over it.
    try {
        for (const json::Node& id : json::Node::Parse(Preferences::GetText(kPendingPurchases, "[]")))
            ids.push_back(id.AsText(""));
    } catch (const JsonError& e) {
        Log::Warning("The list of purchases that wait begins anew: " + std::string(e.what()));
    }
    return ids;
}
void SetPending(const std::vector<std::string>& ids) {
    json::Node list = json::Node::Array();
    for (const std::string& id : ids) list.Add(Text(id));
    Preferences::SetText(kPendingPurchases, list.Write());
}
// Stores the record before its id is listed, so that a listed id has a record to send. The same
// transaction again replaces the record but isn't listed twice.
void Keep(const std::string& transaction, const std::string& record) {
    Preferences::SetText(transaction, record);
    std::vector<std::string> ids = Pending();
    if (std::ranges::find(ids, transaction) != ids.end()) return;
    ids.push_back(transaction);
    SetPending(ids);
}
// Takes the id off the list before the record is deleted, the reverse of Keep, so the list doesn't
// name a record that is already gone.
void Forget(const std::string& transaction) {
    std::vector<std::string> ids = Pending();
    std::erase(ids, transaction);
    SetPending(ids);
    Preferences::Delete(transaction);
}

bool IsJson(const Text& record) {
    try {
        // The text "null" parses, but holds no record, so it is turned down as well.
        return !json::Node::Parse(record).IsNull();
    } catch (const JsonError&) {
        return false;
    }
}

// Sends one stored purchase. An id without a record is taken off the list, a damaged record is
// left where it is and not sent, and a sound one is forgotten only once the server accepts it.
void SendKept(const std::string& transaction) {
    const Text record = Preferences::GetText(transaction);
    if (record.empty()) return Forget(transaction);
    if (!IsJson(record)) return Log::Warning("The record of a purchase that waits is damaged");
    Post(UA_API_PURCHASE, record, [transaction] { Forget(transaction); });
}

// Builds the purchase's record and stores it under its transaction id, which serves as both the
// key in Preferences and the entry in the waiting list. SendKept then reads it back, so a first
// try and a later one take the same path.
void Deliver(const PurchaseItemData& purchase, const Text& userId) {
    json::Node record = json::Node::Object();
    record.Set("userId", userId);
    record.Set("iapId", purchase.iap_id);
    record.Set("receipt", purchase.receipt);
    record.Set("price", purchase.price);
    record.Set("isoCode", purchase.isoCode);
    record.Set("transactionId", purchase.transactionId);
    Keep(purchase.transactionId, record.Write()); // first, for the game may end before the answer comes
    SendKept(purchase.transactionId);
}

// ---- the install

std::string RawData(const AdjustAttribution& report) {
    // The cost is written as text like the other values, and as empty text when the report has
    // none.
    const std::pair<const char*, Text> texts[] = {
        {"adid", report.adid},
        {"network", report.network},
        {"adgroup", report.adgroup},
        {"campaign", report.campaign},
        {"creative", report.creative},
        {"clickLabel", report.clickLabel},
        {"trackerName", report.trackerName},
        {"trackerToken", report.trackerToken},
        {"costType", report.costType},
        {"costAmount", report.costAmount ? Text(ToText(*report.costAmount)) : Text("")},
        {"costCurrency", report.costCurrency},
    };
    json::Node all = json::Node::Object();
    // An unknown text becomes a JSON null here, whereas InstallRecord writes it as an empty
    // string.
    for (const auto& [name, value] : texts) all.Set(name, value.IsNull() ? json::Node() : json::Node(value));
    return all.Write();
}

// Where the install came from, whichever service says so.
struct UAGameUser {
    Text network, campaign, adgroup, creative, source, rawData;
};

// Writes the install as a flat JSON object of strings. rawData is itself JSON text, so it travels
// as a string inside the record and not as a nested object.
std::string InstallRecord(const UAGameUser& install, const Text& gameId, const Text& userId) {
    const std::pair<const char*, Text> texts[] = {
        {"gameId", gameId},
        {"userId", userId},
        {"network", install.network},
        {"campaign", install.campaign},
        {"adgroup", install.adgroup},
        {"creative", install.creative},
        {"platform", MyUtils::GetCurrentRuntimePlatform()},
        {"source", install.source},
        {"rawData", install.rawData},
    };
    json::Node all = json::Node::Object();
    for (const auto& [name, value] : texts) all.Set(name, value.IsNull() ? Text("") : value);
    return all.Write();
}

void SendInstall() {
    const Text record = Preferences::GetText(UA_SAVED_GAME_USER);
    // Once the flag is above 0, a newer install record may still be saved, but it is no longer
    // sent.
    if (record.empty() || Preferences::GetInt(UA_SENT_TO_SERVER) > 0) return;
    Post(UA_API, record, [] { Preferences::SetInt(UA_SENT_TO_SERVER, 1); });
}

}

namespace QuenlowGameUA {

Text& HOST = BuildValue(Settings::Get("user_acquisition_url"));

// The id and token must be set before the check, because Send puts them in the address of each
// request it makes.
void InitSDK(const Text& game_id, const Text& token) {
    ua_game_id = game_id;
    ua_token = token;
    CheckReSendMissingRequest();
}

void CheckReSendMissingRequest() {
    if (HOST.empty()) return;
    SendInstall();
    // Pending returns its own copy of the ids, so SendKept may change the stored list while this
    // loop runs.
    for (const std::string& transaction : Pending()) SendKept(transaction);
}

static void Record(const UAGameUser& install) {
    if (HOST.empty()) return;
    // The install is captured by value, as the callback may outlast the caller's report. The game
    // id is read only when the callback runs.
    WithAdvertisingId([install](const Text& id) {
        Preferences::SetText(UA_SAVED_GAME_USER, InstallRecord(install, ua_game_id, id));
        CheckReSendMissingRequest();
    });
}
void RecordUA(const AdjustAttribution& report) {
    Record({.network = report.network,
            .campaign = report.campaign,
            .adgroup = report.adgroup,
            .creative = report.creative,
            .source = "Adjust",
            .rawData = RawData(report)});
}
void RecordUA(const Map<Text, Text>& kochavaAttribution) {
    // The fallback counts only when the entry is absent: a "network_id" that is present but empty
    // stays empty and doesn't become "Kochava".
    const auto known = [&](const char* name, const Text& otherwise) {
        const Text* value = kochavaAttribution.Find(name);
        return value ? *value : otherwise;
    };
    Record({.network = known("network_id", "Kochava"),
            .campaign = known("campaign_id", ""),
            .creative = known("creative_id", ""),
            .source = "Kochava",
            .rawData = "{}"});
}

void SendPurchase(const PurchaseItemData& purchase) {
    if (HOST.empty()) return;
    const auto send = [purchase](const Text& userId) { Deliver(purchase, userId); };
    // In test mode the user id is the fixed text "test", and no advertising id is looked up or
    // stored.
    Constants::TEST_MODE ? send("test") : WithAdvertisingId(send);
}

void CheckAdvertisingId(const std::function<void(const Text&)>& callback) { MyAdjust::GetAdvertisingId(callback); }

void TestSend() {
    if (HOST.empty()) return;
    constexpr char kSampleId[] = "00000000-0000-4000-8000-000000000001";
    const UAGameUser sample{.network = "Organic", .source = "Adjust", .rawData = "{}"};
    // Uses Send and not Post, because a refusal has to be logged too. The sample isn't stored, and
    // the flag for the real install isn't touched.
    Send(UA_API, InstallRecord(sample, "tile_riddle", kSampleId), [](const HttpResponse& response) {
        if (!IsAccepted(UA_API, response)) return Log::Info("Test send failed");
        if (json::Node::Parse(response.body)["success"].AsInt() == 1) Log::Info("Test send ok");
    });
}
void TestSendIAP() {
    // A new transaction id each time gives each sample its own record. It is kept and retried like
    // a real purchase until the server accepts it.
    if (!HOST.empty()) Deliver({.iap_id = "", .receipt = "", .isoCode = "", .transactionId = NewGuid()}, "");
}

}
