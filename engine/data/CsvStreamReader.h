#pragma once

#include "engine/Convert.h"

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A table that can't be read, or a cell that is not there or not what was asked for.
class CsvError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// A table of comma-separated texts. Row 1 is the header; rows and columns count from 1.
//
//     CsvStreamReader table = CsvStreamReader::FromAsset("ConfigFiles/cfg_BossLevelData");
//     for (int row = 2; row <= table.RowCount(); ++row) levels[table.Int(row, 1)] = table.Int(row, 2);
//
// A cell in quotes may hold commas, doubled quotes and line breaks; a line break reads as the four characters
// \r\n. Cells are never trimmed, and a cell of two quotes is just that.
class CsvStreamReader {
public:
    // What a number cell gives that holds none.
    enum class Numbers {
        Strict,          // an error that names the table, row and column
        ZeroForEmpty,    // 0 for an empty cell, an error for another text
        ZeroForOthers,   // 0 for whatever is no number
    };

    CsvStreamReader() = default;
    // `name` stands in messages about cells.
    CsvStreamReader(std::string name, std::string_view text);
    static CsvStreamReader FromAsset(const std::string& path);   // without ending
    static CsvStreamReader FromFile(const std::string& fullPath, const char* encoding = "UTF-8");

    const std::string& Name() const { return name; }
    int RowCount() const { return static_cast<int>(rows.size()); }
    int ColCount() const { return columns; }   // of the widest row
    // Empty where the row is shorter than others; an error outside the table.
    const std::string& Cell(int row, int column) const;

    // Throw unless there is such a row or column.
    void CheckRowValid(int row) const;
    void CheckColValid(int column) const;
    // The same for the last one of a range, where -1 stands for all.
    void CheckMaxRowValid(int row) const;
    void CheckMaxColValid(int column) const;

    int Int(int row, int column, Numbers numbers = Numbers::Strict) const;
    float Float(int row, int column, Numbers numbers = Numbers::Strict) const;
    // "3-5-8"; none for an empty cell.
    std::vector<int> Ints(int row, int column, char separator, Numbers numbers = Numbers::Strict) const;
    // A member by its exact name, or by its number.
    template <class T>
    T Enum(int row, int column) const {
        return static_cast<T>(EnumNumber(row, column, TypeFor<T>()));
    }

    // For loaders: throws the message with table, row and column.
    [[noreturn]] void Fail(int row, int column, const std::string& expected) const;

private:
    void AddRecord(std::string_view record);
    int64_t EnumNumber(int row, int column, const Type& type) const;
    template <class Number>
    Number Convert(int row, int column, std::string_view text, Numbers numbers) const;

    std::string name;
    std::vector<std::vector<std::string>> rows;
    int columns = 0;
};
