#pragma once

#include <filesystem>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// A table can't be used. The message names file, line, column and what is wrong.
class TableError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A text file with a header row and a separator between its cells. Empty lines and lines that begin with "#" don't
/// count. Every cell is read by its column's name and must hold exactly what is asked for.
class Table {
public:
    class Row {
    public:
        const std::string& Text(std::string_view column) const;
        int Whole(std::string_view column, int lowest, int highest) const;
        float Decimal(std::string_view column, float lowest, float highest) const;
        bool YesNo(std::string_view column) const;
        /// The position of the cell's text among the names.
        int OneOf(std::string_view column, std::span<const std::string_view> names) const;
        /// The parts of a cell with a blank between them; an empty cell has none.
        std::vector<std::string> Words(std::string_view column) const;

        [[noreturn]] void Refuse(std::string_view column, std::string_view reason) const;

    private:
        friend class Table;
        struct Header {
            std::string file;
            std::vector<std::string> columns;
        };
        std::shared_ptr<const Header> header;
        int line = 0;
        std::vector<std::string> cells;
    };

    explicit Table(const std::filesystem::path& file, char separator = '\t');

    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }
    std::size_t size() const { return rows.size(); }

private:
    std::vector<Row> rows;
};

/// The whole text as a number, or an error without a place: for numbers inside a cell.
int WholeNumber(std::string_view text);
float DecimalNumber(std::string_view text);
