#pragma once

#include <cstdio>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Measured numbers in tables, in the order in which they came. Several lives of the same kind fill the same cells.
class Tables {
public:
    void Add(std::string_view table, std::string_view row, std::string_view column, float value);
    /// Ten stages of the main battle stand in a row.
    void AddStage(std::string_view table, int stage, float value);
    /// Each cell with what is usual, and the extremes where they differ.
    void Print() const;

    /// A line for each number, for another program.
    void Write() const;
    void Read(std::FILE* lines);

private:
    template <class T>
    using Named = std::vector<std::pair<std::string, T>>;
    using Cell = std::vector<float>;

    Named<Named<Named<Cell>>> tables;
};
