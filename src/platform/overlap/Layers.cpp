#include "platform/overlap/Layers.h"

#include <algorithm>
#include <bitset>
#include <map>
#include <string>
#include <vector>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Table.h"

namespace {

constexpr int kCount = 32;

struct LayerTable {
    std::map<std::string, int, std::less<>> numbers;
    std::vector<std::bitset<kCount>> meets = std::vector<std::bitset<kCount>>(kCount);

    LayerTable() {
        const Table table(Folders::Assets() / "tables" / "layers.tsv");
        for (const auto& row : table) numbers[row.Text("Name")] = row.Whole("Number", 0, kCount - 1);
        for (const auto& row : table)
            for (const std::string& name : row.Words("Meets")) Allow(row, name);
    }

private:
    void Allow(const Table::Row& row, const std::string& name) {
        auto& own = meets[static_cast<std::size_t>(numbers[row.Text("Name")])];
        if (name == "*")
            own.set();
        else if (const auto other = numbers.find(name); other != numbers.end())
            own.set(static_cast<std::size_t>(other->second));
        else
            row.Refuse("Meets", "unknown layer \"" + name + '"');
    }
};

const LayerTable& Known() {
    static const LayerTable table;
    return table;
}

}  // namespace

std::optional<int> Layers::Find(std::string_view name) {
    if (const auto found = Known().numbers.find(name); found != Known().numbers.end()) return found->second;
    return Numbers::TryInt(name);
}

int Layers::Number(std::string_view name) {
    if (const auto number = Find(name)) return *number;
    Log::Warning("There is no layer \"{}\"", name);
    return 0;
}

bool Layers::Meet(int a, int b) {
    if (std::min(a, b) < 0 || std::max(a, b) >= kCount) return false;
    const auto& meets = Known().meets;
    return meets[static_cast<std::size_t>(a)][static_cast<std::size_t>(b)] ||
           meets[static_cast<std::size_t>(b)][static_cast<std::size_t>(a)];
}
