/*
 * Answers reads from a map and writes changes through File. A setter alters the map, notes the key
 * in unsavedKeys and saves at once, unless a Transaction is open; then the end of the outermost
 * one saves. Save looks each noted key up again, so just its latest value is written, and a key
 * that is gone from the map is deleted from the file.
 */
#include "platform/store/Store.h"

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/store/SpareCopy.h"
#include "platform/store/StoreFile.h"

namespace {

// A pointer, so that ClosePlayer can destroy the store and Player open another. References from
// Player don't outlive that.
std::unique_ptr<Store>& PlayerStore() {
    static std::unique_ptr<Store> store;
    return store;
}

std::string playerFile = "player.db";

}  // namespace

Store::Store(std::filesystem::path file) {
    SpareCopy::OpenOrReplace(file, [&] {
        // This may run more than once, and a damaged file may have given some values before it
        // threw.
        values.clear();
        // Stays local until everything is read: if reading throws, the file is closed before
        // SpareCopy renames it.
        auto opened = std::make_unique<File>(file);
        opened->ReadAll([this](std::string key, Value value) { values.emplace(std::move(key), std::move(value)); });
        if (values.empty()) SpareCopy::CheckEmpty(file);
        database = std::move(opened);
    });
    // An empty store makes no copy, so it can't replace a filled one.
    if (!values.empty()) database->KeepCopy();
}

Store::~Store() {
    if (!unsavedKeys.empty()) Save();
}

Store& Store::Player() {
    auto& store = PlayerStore();
    if (!store) store = std::make_unique<Store>(Folders::PlayerData() / playerFile);
    return *store;
}

void Store::SetPlayerFile(std::string_view name) {
    playerFile = name;
    ClosePlayer();
}

void Store::ClosePlayer() {
    PlayerStore().reset();
}

template <class T>
T Store::Get(std::string_view key) const {
    const auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : T();
}

std::int32_t Store::GetInt(std::string_view key) const {
    return Get<std::int32_t>(key);
}
float Store::GetFloat(std::string_view key) const {
    return Get<float>(key);
}
std::string Store::GetText(std::string_view key) const {
    return Get<std::string>(key);
}
bool Store::Has(std::string_view key) const {
    return values.contains(key);
}

template <class T, class Argument>
void Store::Set(std::string_view key, const Argument& value) {
    const auto found = values.find(key);
    if (found == values.end()) {
        values.emplace(key, T(value));
    } else {
        // An equal value of the same kind costs no write. The integer 1 set over the float 1 is
        // still a change.
        if (const T* old = std::get_if<T>(&found->second); old && *old == value) return;
        found->second = T(value);
    }
    Changed(key);
}

void Store::SetInt(std::string_view key, std::int32_t value) {
    Set<std::int32_t>(key, value);
}
void Store::SetFloat(std::string_view key, float value) {
    Set<float>(key, value);
}
void Store::SetText(std::string_view key, std::string_view value) {
    Set<std::string>(key, value);
}

void Store::Delete(std::string_view key) {
    const auto found = values.find(key);
    if (found == values.end()) return;
    // Copied first, since the key may be a view into the entry that is erased.
    const std::string name(key);
    values.erase(found);
    Changed(name);
}

void Store::DeleteIf(const std::function<bool(std::string_view key)>& isChosen) {
    const Transaction together(*this);
    std::erase_if(values, [&](const auto& entry) {
        if (!isChosen(entry.first)) return false;
        // Noted directly rather than through Changed; the end of the transaction saves them all in
        // one write.
        unsavedKeys.insert(entry.first);
        return true;
    });
}

void Store::DeleteAll() {
    const Transaction together(*this);
    // The keys must be noted before the map is cleared, or Save wouldn't know what to delete.
    for (const auto& [key, value] : values) unsavedKeys.insert(key);
    values.clear();
    // With a copy left, the next opening would take the empty file for a damaged one and bring the
    // old values back.
    database->RemoveCopy();
}

void Store::Changed(std::string_view key) {
    unsavedKeys.emplace(key);
    if (openTransactions == 0) Save();
}

void Store::Save() {
    try {
        database->Write(unsavedKeys, [this](const std::string& key) {
            const auto found = values.find(key);
            return found == values.end() ? nullptr : &found->second;
        });
        // Reached only after the commit; a failed write keeps its keys for the next Save.
        unsavedKeys.clear();
    } catch (const std::runtime_error& error) {
        // The values stay in memory, and the next write tries again.
        Log::Error("The player's state could not be saved: {}", error.what());
    }
}

Store::Transaction::Transaction(Store& newStore) : store(newStore) {
    ++store.openTransactions;
}

Store::Transaction::~Transaction() {
    // With one inside another the count goes from 2 to 1 without a write, then from 1 to 0 with
    // one.
    if (--store.openTransactions == 0 && !store.unsavedKeys.empty()) store.Save();
}
