#include "enemies/waves/LevelData.h"

#include "data/models/EnemyKinds.h"
#include "data/models/MissionModel.h"
#include "enemies/waves/LevelNumber.h"
#include "engine/values/Number.h"

namespace {

constexpr float kMostFreedom = 0.6f; // of the camera's target, as a share of the view
constexpr float kSmallestTrigger = 0.1f;

void WarnOfParsing(const char* what, const std::exception& failure, const Text& data) {
    Log::Warning("Parse " + std::string(what) + " Error " + failure.what() + ": \n Data: " + data);
}

template <class Record>
std::vector<Shared<Record>> ReadAll(const json::Node& texts) {
    std::vector<Shared<Record>> all;
    if (texts.GetKind() != json::Node::Kind::Array) return all;
    for (const json::Node& text : texts) {
        all.push_back(std::make_shared<Record>());
        all.back()->ParseData(text.AsText(""));
    }
    return all;
}

// Reader and Writer take the same descriptions of records, so both know the same members. An absent member reads as
// the third argument.
class Reader {
public:
    explicit Reader(const json::Node& from) : m_From(from) {}

    void operator()(const char* key, bool& value, bool otherwise = false) { value = m_From[key].AsBool(otherwise); }
    void operator()(const char* key, int& value, int otherwise = 0) {
        value = std::clamp(m_From[key].AsInt(otherwise), -kLargestLevelNumber, kLargestLevelNumber);
    }
    void operator()(const char* key, float& value, float otherwise = 0) { value = LevelNumber(m_From[key], otherwise); }
    void operator()(const char* key, Text& value) { value = m_From[key].AsText(""); }
    template <class E>
    requires std::is_enum_v<E>
    void operator()(const char* key, E& value, E otherwise = E{}) {
        value = static_cast<E>(m_From[key].AsInt(static_cast<int>(otherwise)));
    }
    void OnlyIfSet(const char* key, bool& value) { value = m_From[key].AsBool(); }
    template <class Record>
    void Inner(const char* key, Record& record) {
        record->ParseData(m_From[key].AsText(""));
    }
    template <class Record>
    void Texts(const char* key, List<Shared<Record>>& records) {
        records.Items() = ReadAll<Record>(m_From[key]);
    }

private:
    const json::Node& m_From;
};

class Writer {
public:
    template <class T>
    void operator()(const char* key, const T& value, const T& = {}) {
        if constexpr (std::is_enum_v<T>)
            m_To.Set(key, static_cast<int>(value));
        else
            m_To.Set(key, value);
    }
    void OnlyIfSet(const char* key, bool value) {
        if (value) m_To.Set(key, true);
    }
    template <class Record>
    void Inner(const char* key, const Record& record) {
        m_To.Set(key, Text(record->ConvertToJSON().Write()));
    }
    template <class Record>
    void Texts(const char* key, const List<Shared<Record>>& records) {
        json::Node texts = json::Node::Array();
        for (const auto& record : records) texts.Add(Text(record->ConvertToJSON().Write()));
        m_To.Set(key, std::move(texts));
    }
    json::Node Result() { return std::move(m_To); }

private:
    json::Node m_To = json::Node::Object();
};

// Model is a const type while writing.
template <class Model, class Record>
concept Of = std::is_same_v<std::remove_const_t<Model>, Record>;

void Describe(auto& io, Of<CameraProperty> auto& camera) {
    io("CameraWidth", camera.m_CameraWidth);
    io("RatioX", camera.m_RatioX);
    io("RatioY", camera.m_RatioY);
    io("LockX", camera.m_LockX);
    io("LockY", camera.m_LockY);
    io("MinHeight", camera.m_MinHeight);
    io("Damping", camera.m_Damping);
    io("CanMoveBack", camera.m_CanMoveBack);
    io("DeltaX", camera.m_DeltaX);
    io("DeltaY", camera.m_DeltaY);
}

void Describe(auto& io, Of<EnemyGroupModel> auto& group) {
    io("EnemyClass", group.m_EnemyClass);
    io("BossClass", group.m_BossClass);
    io("DelayTime", group.m_DelayTime);
    io("DeltaTime", group.m_DeltaTime);
    io("Direct", group.m_Direct);
    io("Height", group.m_Height);
    io("NumberEnemy", group.m_NumberEnemy);
    io("x", group.m_PositionSpawn.x);
    io("y", group.m_PositionSpawn.y);
    io("ScaleHP", group.m_ScaleHP, 1.0f);
    io("CustomRange", group.m_CustomRange);
    io.OnlyIfSet("auto_spawn", group.AUTO_SPAWN);
    io.OnlyIfSet("active_with_zone", group.ACTIVE_WITH_ZONE);
    io("need_warning", group.NEED_WARNING, true);
}

void Describe(auto& io, Of<EnemySubwaveModel> auto& subwave) {
    io("SubWaveNumber", subwave.m_SubWaveNumber);
    io("Delay", subwave.m_DelayTime, subwave.m_DelayTime);
    io.Texts("ListGroupData", subwave.m_ListGroupData);
}

void Describe(auto& io, Of<EnemyWaveModel> auto& wave) {
    io("WaveNumber", wave.m_WaveNumber);
    io.Texts("ListSubwaveData", wave.m_ListSubwaveData);
}

void Describe(auto& io, Of<EnemyZoneModel> auto& zone) {
    io("ZoneType", zone.m_ZoneType);
    io("NextMove", zone.m_NextMoveDirect, EnemyZoneModel::MoveDirect::Right);
    io("TutNameCode", zone.m_TutNameCode);
    io.Inner("CamProps", zone.m_CamProps);
    io("RequireMinHeight", zone.m_RequireMinHeight, zone.m_RequireMinHeight);
    io("x", zone.m_Pos.x);
    io("y", zone.m_Pos.y);
    const float halfTheView = zone.m_CamProps->m_CameraWidth / 2;
    io("TriggerH", zone.m_TriggerH, halfTheView);
    io("TriggerV", zone.m_TriggerV, halfTheView * 9 / 16);
    io("Trigger_Pos_X", zone.m_TriggerPos.x, zone.m_TriggerPos.x);
    io("Trigger_Pos_Y", zone.m_TriggerPos.y, zone.m_TriggerPos.y);
    io("IsLastZone", zone.IS_LAST_ZONE, zone.IS_LAST_ZONE);
    io("IsEndless", zone.IS_END_LESS);
    io("KeepCamProps", zone.KEEP_CAM_PROPS);
    io("DontUpdateCam", zone.DONT_UPDATE_CAM);
    io.Texts("ListWaveData", zone.m_ListWaveData);
    io.Texts("ListEnemiesAutoSpawn", zone.m_ListEnemiesAutoSpawn);
}

void Describe(auto& io, Of<TrapModel> auto& trap) {
    io("x", trap.m_Position.x);
    io("y", trap.m_Position.y);
    io("scale_x", trap.m_Scale.x);
    io("scale_y", trap.m_Scale.y);
    io("rotate", trap.m_Rotation);
    io("range_detect", trap.m_RangeDected, 20.0f);
    io("type", trap.m_TrapType);
    io("data_extend", trap.m_DataExtend);
}

void Describe(auto& io, Of<ItemModel> auto& item) {
    io("x", item.m_Pos.x);
    io("y", item.m_Pos.y);
    io("type", item.m_ItemType);
}

void Read(auto& record, const Text& data) {
    const json::Node tree = json::Node::Parse(data);
    Reader reader(tree);
    Describe(reader, record);
}
void ReadOrWarn(auto& record, const char* name, const Text& data) {
    try {
        Read(record, data);
    } catch (const std::exception& failure) {
        WarnOfParsing(name, failure, data);
    }
}
json::Node Write(const auto& record) {
    Writer writer;
    Describe(writer, record);
    return writer.Result();
}

int TotalOf(const auto& parts) {
    int total = 0;
    for (const auto& part : parts) total = AddHeld(total, part->m_TotalEnemies);
    return total;
}
int TotalOf(const List<Shared<EnemyGroupModel>>& groups) {
    int total = 0;
    for (const auto& group : groups) total = AddHeld(total, group->m_NumberEnemy);
    return total;
}

}

// ---- parts of a zone

void CameraProperty::ParseData(const Text& data) { ReadOrWarn(*this, "CameraProperty", data); }
json::Node CameraProperty::ConvertToJSON() const { return Write(*this); }

void EnemyGroupModel::ParseData(const Text& data) { ReadOrWarn(*this, "EnemyGroupModel", data); }
json::Node EnemyGroupModel::ConvertToJSON() const { return Write(*this); }
void EnemyGroupModel::Normalize() {
    m_NumberEnemy = std::max(m_NumberEnemy, 1);
    if (m_Direct == MoveDirect::None) m_Direct = MoveDirect::Left;
    if (m_EnemyClass == EnemyClass::None && m_BossClass == BossClass::None) m_EnemyClass = EnemyClass::Runner;
}

void EnemySubwaveModel::ParseData(const Text& data) {
    ReadOrWarn(*this, "EnemySubwaveModel", data);
    m_TotalEnemies = TotalOf(m_ListGroupData);
}
json::Node EnemySubwaveModel::ConvertToJSON() const { return Write(*this); }

void EnemyWaveModel::ParseData(const Text& data) {
    ReadOrWarn(*this, "EnemyWaveModel", data);
    m_TotalEnemies = TotalOf(m_ListSubwaveData);
}
json::Node EnemyWaveModel::ConvertToJSON() const { return Write(*this); }

// ---- zones

void EnemyZoneModel::ParseData(const Text& data) {
    Normalize();
    m_ListWaveData.clear();
    try {
        Read(*this, data);
    } catch (const std::exception& failure) {
        Log::Warning("Parse zone data fail: " + ToText(m_Pos.x));
        WarnOfParsing("EnemyZoneModel", failure, data);
    }
    m_TotalEnemies = AddHeld(TotalOf(m_ListWaveData), TotalOf(m_ListEnemiesAutoSpawn));
}
json::Node EnemyZoneModel::ConvertToJSON() const { return Write(*this); }

void EnemyZoneModel::Normalize() {
    if (!m_CamProps) m_CamProps = std::make_shared<CameraProperty>();
    m_TriggerH = std::max(m_TriggerH, kSmallestTrigger);
    m_TriggerV = std::max(m_TriggerV, kSmallestTrigger);
    m_CamProps->m_DeltaX = std::min(m_CamProps->m_DeltaX, kMostFreedom);
    m_CamProps->m_DeltaY = std::min(m_CamProps->m_DeltaY, kMostFreedom);
}

// ---- traps and items

void TrapModel::ParseData(const Text& data) {
    m_Data = data;
    try {
        Read(*this, data);
    } catch (const JsonError&) { // a trap with the usual settings then
    }
}
json::Node TrapModel::ToJSON() const { return Write(*this); }

void ItemModel::ParseData(const Text& data) {
    m_Data = data;
    try {
        Read(*this, data);
    } catch (const JsonError&) { // a box with the usual item then
    }
}
json::Node ItemModel::ToJSON() const { return Write(*this); }

// ---- the whole level

bool MissionModel::ParseData(const Text& levelData) {
    try {
        const json::Node level = json::Node::Parse(levelData);
        // Copies of this record share the lists: they change all at once, or not at all.
        auto zones = ReadAll<EnemyZoneModel>(level["ListZoneData"]);
        if (zones.empty()) return false;
        auto traps = ReadAll<TrapModel>(level["ListTrapData"]);
        auto items = ReadAll<ItemModel>(level["ListItemsData"]);
        m_ListZoneData.Items().swap(zones);
        m_ListTrapData.Items().swap(traps);
        m_ListItemsData.Items().swap(items);
        m_IsFixedCam = level["FixedCam"].AsBool();
        return true;
    } catch (const std::exception& failure) {
        WarnOfParsing("MissionModel", failure, levelData);
        return false;
    }
}

json::Node MissionModel::ConvertToJSON() const {
    const auto texts = [](const auto& records, auto textOf) {
        json::Node all = json::Node::Array();
        for (const auto& record : records) all.Add(textOf(*record));
        return all;
    };
    json::Node level = json::Node::Object();
    level.Set("ListZoneData",
              texts(m_ListZoneData, [](const EnemyZoneModel& zone) { return Text(zone.ConvertToJSON().Write()); }));
    level.Set("ListTrapData", texts(m_ListTrapData, [](const TrapModel& trap) { return trap.m_Data; }));
    level.Set("ListItemsData", texts(m_ListItemsData, [](const ItemModel& item) { return item.m_Data; }));
    level.Set("FixedCam", m_IsFixedCam);
    return level;
}
