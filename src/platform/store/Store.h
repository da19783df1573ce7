#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <variant>

/// Numbers and texts by key that outlive the program. Reading takes no time: all values are held in memory. A write is
/// on its way to the disk when the call returns, so that nothing is lost when the program is killed.
class Store {
public:
    /// A file that can't be read is set aside under another name and logged; its last sound copy takes its place, if
    /// there is one. Only the file's owner can read what is in it.
    explicit Store(std::filesystem::path file);
    ~Store();
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    /// The player's own state, in the folder of the player's data.
    static Store& Player();
    /// Which file that is; "player.db" unless told otherwise.
    static void SetPlayerFile(std::string_view name);
    /// Closes the player's state, so that the next use opens it anew.
    static void ClosePlayer();

    /// A key that isn't there, or holds a value of another kind, gives 0 or an empty text.
    std::int32_t GetInt(std::string_view key) const;
    float GetFloat(std::string_view key) const;
    std::string GetText(std::string_view key) const;
    bool Has(std::string_view key) const;

    void SetInt(std::string_view key, std::int32_t value);
    void SetFloat(std::string_view key, float value);
    void SetText(std::string_view key, std::string_view value);
    void Delete(std::string_view key);
    void DeleteIf(const std::function<bool(std::string_view key)>& isChosen);
    /// Leaves nothing behind, copies included.
    void DeleteAll();

    /// What is written while it lives reaches the disk together: all or nothing. One inside another joins it.
    class Transaction {
    public:
        explicit Transaction(Store& store);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;

    private:
        Store& store;
    };

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    struct KeyHash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    class File;

    template <class T>
    T Get(std::string_view key) const;
    template <class T, class Argument>
    void Set(std::string_view key, const Argument& value);
    void Changed(std::string_view key);
    void Save();

    std::unordered_map<std::string, Value, KeyHash, std::equal_to<>> values;
    std::unordered_set<std::string> unsavedKeys;  // many changes of one value are one write
    int openTransactions = 0;
    std::unique_ptr<File> database;
};
