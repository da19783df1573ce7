/*
 * Converts records to and from JSON text. Reading goes through Parse, which checks the numbers,
 * then through the conversions of JsonFields.h, and ReadRecord turns their exceptions into a log
 * entry and a null pointer. The list readers build on that: JSON arrays are read as one record,
 * joined texts part by part. Writing goes through Write, except for the item dictionary, whose
 * text is put together by hand.
 */
#include "core/records/JsonConverter.h"

#include "core/records/JsonFields.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

using nlohmann::json;

namespace {

// The largest 32-bit int. The check uses the absolute value, so -2147483648 is refused too,
// although an int could hold it.
constexpr double kLargestNumber = 2147483647;

/// All numbers of the game fit into 32 bits; a larger one could not be converted.
json Parse(std::string_view text) {
    // The parser calls this for each element it meets; keys and brackets pass, only finished
    // number values are checked.
    return json::parse(text, [](int, json::parse_event_t event, json& value) {
        if (event == json::parse_event_t::value && value.is_number() &&
            std::abs(value.get<double>()) > kLargestNumber) {
            // One of the library's own exceptions, so that ReadRecord's handler catches it like a
            // syntax error or a wrong type.
            throw json::other_error::create(502, "number out of range: " + value.dump(), &value);
        }
        // True keeps the element; false would drop it from the result without an error.
        return true;
    });
}

template <class Record>
std::shared_ptr<Record> ReadRecord(std::string_view text, std::string_view name) {
    // Covers parsing and conversion alike. Only the JSON library's exceptions are caught; others
    // pass on to the caller.
    try {
        return std::make_shared<Record>(Parse(text).get<Record>());
    } catch (const json::exception& error) {
        Log::Error("Failed to deserialize {}: {} in {}", name, error.what(), text);
        return nullptr;
    }
}

template <class Record>
std::vector<Record> ReadArray(std::string_view text, std::string_view name) {
    // The array is converted as a whole, so a single bad entry costs the entire list. The joined
    // lists lose only the part concerned.
    const auto records = ReadRecord<std::vector<Record>>(text, name);
    return records ? std::move(*records) : std::vector<Record>();
}

template <class Record>
auto ReadJoined(std::string_view text, std::shared_ptr<Record> (*read)(std::string_view)) {
    // The null pointer of a failed part is stored as well, so callers have to check each entry
    // before using it.
    std::vector<std::shared_ptr<Record>> records;
    for (const auto part : SplitFilled(text, "@")) records.push_back(read(part));
    return records;
}

std::string Write(const json& value) {
    // -1 means no line breaks or indentation, and false leaves non-ASCII characters as they are.
    // With replace, invalid UTF-8 in a name becomes a replacement character; by default dump would
    // throw.
    return value.dump(-1, ' ', false, json::error_handler_t::replace);
}

}  // namespace

namespace JsonConverter {

std::shared_ptr<BaseData> GetBaseData(std::string_view text) {
    return ReadRecord<BaseData>(text, "BaseData");
}
std::shared_ptr<EnemyItem> GetEnemyItem(std::string_view text) {
    return ReadRecord<EnemyItem>(text, "EnemyItem");
}
std::shared_ptr<MonsterItem> GetMonsterItem(std::string_view text) {
    return ReadRecord<MonsterItem>(text, "MonsterItem");
}
std::shared_ptr<Stage> GetStage(std::string_view text) {
    return ReadRecord<Stage>(text, "Stage");
}
std::shared_ptr<HeadHuntingStage> GetHeadHuntingStage(std::string_view text) {
    // Logged under the same name as the other stage types; only the text in the message tells
    // which one failed.
    return ReadRecord<HeadHuntingStage>(text, "Stage");
}
std::shared_ptr<TrialStage> GetTrialStage(std::string_view text) {
    return ReadRecord<TrialStage>(text, "Stage");
}

std::vector<std::shared_ptr<BaseData>> GetBaseDataList(std::string_view text) {
    return ReadJoined(text, GetBaseData);
}
std::vector<std::shared_ptr<EnemyItem>> GetEnemyItemList(std::string_view text) {
    return ReadJoined(text, GetEnemyItem);
}
std::vector<std::shared_ptr<MonsterItem>> GetMonsterItemList(std::string_view text) {
    return ReadJoined(text, GetMonsterItem);
}

std::vector<Stage> GetStageList(std::string_view text) {
    return ReadArray<Stage>(text, "List<Stage>");
}
std::vector<HeadHuntingStage> GetHeadHuntingStageList(std::string_view text) {
    return ReadArray<HeadHuntingStage>(text, "List<Stage>");
}
std::vector<IdleModeInfo> GetIdleModeInfoList(std::string_view text) {
    return ReadArray<IdleModeInfo>(text, "List<IdleModeInfo>");
}

std::map<int, int> GetItemsDictionary(std::string_view text) {
    std::map<int, int> items;
    // JSON keys are strings, so each is converted to a number here. That can fail with something
    // other than a JSON exception, hence the wider handler.
    try {
        for (const auto& [number, quantity] : Parse(text).get<std::map<std::string, int>>()) {
            items[Numbers::Int(number)] = quantity;
        }
    } catch (const std::exception& error) {
        Log::Error("Failed to deserialize the item dictionary: {}", error.what());
        // Drops what had been read before the failure: callers get all the items or none.
        return {};
    }
    return items;
}

std::string ToJson(const Stage& stage) {
    return Write(stage);
}
std::string ToJson(const HeadHuntingStage& stage) {
    return Write(stage);
}
std::string ToJson(const TrialStage& stage) {
    return Write(stage);
}
std::string ToJson(const std::vector<Stage>& stages) {
    return Write(stages);
}
std::string ToJson(const std::vector<HeadHuntingStage>& stages) {
    return Write(stages);
}
std::string ToJson(const std::vector<IdleModeInfo>& infos) {
    return Write(infos);
}

// Written by hand because the library turns a map with int keys into an array of pairs, which
// GetItemsDictionary could not read.
std::string ToJson(const std::map<int, int>& items) {
    std::string text = "{";
    for (const auto& [number, quantity] : items) {
        // Only the opening brace, one character, stands there before the first entry, so only
        // later entries get a comma. An empty map gives "{}".
        text += fmt::format("{}\"{}\":{}", text.size() > 1 ? "," : "", number, quantity);
    }
    return text + "}";
}

}  // namespace JsonConverter
