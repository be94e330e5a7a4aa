/*
 * Splits CSV text into rows of cells on construction, so later calls only look up or convert
 * strings already copied out of the text. The constructor joins lines until their quotes pair up
 * and hands each record to AddRecord, which joins pieces between commas in a similar way and
 * passes whole cells to CellValue for unquoting. The number and enum getters read through Cell,
 * which checks the bounds, and report through Fail, which names the place.
 */
#include "engine/data/CsvStreamReader.h"

#include "engine/data/Files.h"
#include "engine/data/Text.h"

#include <SDL2/SDL_stdinc.h>

#include <algorithm>
#include <cstring>

namespace {

size_t LeadingQuotes(std::string_view text) { return std::min(text.find_first_not_of('"'), text.size()); }

size_t TrailingQuotes(std::string_view text) {
    size_t last = text.find_last_not_of('"');
    return last == std::string_view::npos ? text.size() : text.size() - last - 1;
}

bool IsOdd(size_t count) { return count % 2 == 1; }

// Of each pair of quotes one is left.
std::string GetDeleteQuotaDataLine(std::string_view line) {
    std::string value;
    for (size_t i = 0; i < line.size(); ++i) {
        value += line[i];
        // Skips the second of a pair: `a""b` gives `a"b`, and three quotes give two.
        if (line.substr(i, 2) == "\"\"") ++i;
    }
    return value;
}

std::string CellValue(std::string_view piece) {
    // An odd run of quotes opens a cell, since doubled ones stand for themselves: `"""a"` is
    // quoted and holds `"a`.
    bool quoted = IsOdd(LeadingQuotes(piece));
    if (quoted && !IsOdd(TrailingQuotes(piece))) throw CsvError("数据引号无法匹配" + std::string(piece));
    // `""` is returned as it stands, but a longer piece that starts with an even run still loses
    // its outer characters: `""""` gives one quote.
    if (!quoted && (piece.size() < 3 || piece[0] != '"')) return std::string(piece);
    piece = piece.substr(1, piece.size() < 2 ? 0 : piece.size() - 2);
    return GetDeleteQuotaDataLine(piece);
}

std::string FromEncoding(const std::string& text, const char* encoding) {
    // SDL allocates the result, null on failure; it is copied and goes back through SDL_free.
    char* converted = SDL_iconv_string("UTF-8", encoding, text.data(), text.size());
    if (!converted) throw CsvError(std::string("not a text in ") + encoding);
    std::string result = converted;
    SDL_free(converted);
    return result;
}

}   // namespace

CsvStreamReader::CsvStreamReader(std::string name, std::string_view text) : name(std::move(name)) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    std::string pending;   // lines of a record that goes on, because a quote is still open
    while (!text.empty()) {
        size_t end = std::min(text.find_first_of("\r\n"), text.size());
        std::string_view line = text.substr(0, end);
        // \r\n counts as one line end, so it makes no empty row in between.
        if (text.substr(end, 2) == "\r\n") ++end;
        text.remove_prefix(std::min(end + 1, text.size()));
        if (!pending.empty()) {
            pending.append("\\r\\n").append(line);
            // `line` now looks into `pending`, so AddRecord has to run before the clear.
            line = pending;
        }
        // `1,"a` has one quote and waits; with `b"` joined to it the count is two and the record
        // is whole.
        if (IsOdd(static_cast<size_t>(std::count(line.begin(), line.end(), '"')))) {
            if (pending.empty()) pending = line;
            continue;
        }
        AddRecord(line);
        pending.clear();
    }
    if (!pending.empty()) throw CsvError("CSV文件的格式有错误");
}

CsvStreamReader CsvStreamReader::FromAsset(const std::string& path) {
    std::string text;
    if (!Files::ReadAsset(path, text)) throw CsvError("Text Asset不存在");
    if (text.empty()) throw CsvError("Text Asset内容为空");
    return {path, text};
}

CsvStreamReader CsvStreamReader::FromFile(const std::string& fullPath, const char* encoding) {
    std::string text;
    if (!Files::Read(fullPath, text)) throw CsvError("指定的CSV文件不存在");
    if (std::strcmp(encoding, "UTF-8") != 0) text = FromEncoding(text, encoding);
    return {fullPath, text};
}

void CsvStreamReader::AddRecord(std::string_view record) {
    std::vector<std::string>& row = rows.emplace_back();
    row.reserve(static_cast<size_t>(columns));
    bool inside = false;   // of a quoted cell that holds commas
    std::string quoted;
    while (true) {
        size_t end = std::min(record.find(','), record.size());
        std::string_view piece = record.substr(0, end);
        if (inside) {
            // The comma that split the cell is put back. In `"a,b"",c"` the piece `b""` ends in an
            // even run and doesn't close the cell; `c"` does.
            quoted.append(",").append(piece);
            inside = !IsOdd(TrailingQuotes(piece));
            if (!inside) row.push_back(CellValue(quoted));
        } else if (IsOdd(LeadingQuotes(piece)) &&
                   !(IsOdd(TrailingQuotes(piece)) && piece.size() >= 3 &&
                     !IsOdd(static_cast<size_t>(std::count(piece.begin(), piece.end(), '"'))))) {
            quoted = piece;
            inside = true;
        } else {
            row.push_back(CellValue(piece));
        }
        // Checked after the push, so `a,` gives two cells, the last one empty.
        if (end == record.size()) break;
        record.remove_prefix(end + 1);
    }
    if (inside) throw CsvError("数据格式有问题");
    // Short rows aren't filled up; Cell answers for their missing columns.
    columns = std::max(columns, static_cast<int>(row.size()));
}

void CsvStreamReader::CheckRowValid(int row) const {
    if (row <= 0) throw CsvError("行数不能小于0");
    if (row > RowCount()) throw CsvError("没有当前行的数据");
}

void CsvStreamReader::CheckColValid(int column) const {
    if (column <= 0) throw CsvError("列数不能小于0");
    if (column > columns) throw CsvError("没有当前列的数据");
}

void CsvStreamReader::CheckMaxRowValid(int row) const {
    if (row == 0 || row < -1) throw CsvError("行数不能等于0或小于-1");
    if (row != -1) CheckRowValid(row);
}

void CsvStreamReader::CheckMaxColValid(int column) const {
    if (column == 0 || column < -1) throw CsvError("列数不能等于0或小于-1");
    if (column != -1) CheckColValid(column);
}

const std::string& CsvStreamReader::Cell(int row, int column) const {
    // Static, because a reference to it is returned.
    static const std::string empty;
    CheckRowValid(row);
    CheckColValid(column);
    const std::vector<std::string>& cells = rows[static_cast<size_t>(row) - 1];
    return static_cast<size_t>(column) > cells.size() ? empty : cells[static_cast<size_t>(column) - 1];
}

void CsvStreamReader::Fail(int row, int column, const std::string& expected) const {
    // Cell checks the place first, so a row or column outside the table throws its own error
    // instead of this message.
    throw CsvError(name + ", row " + std::to_string(row) + ", column " + std::to_string(column) +
                   ": expected " + expected + ", found '" + Cell(row, column) + "'");
}

template <class Number>
Number CsvStreamReader::Convert(int row, int column, std::string_view text, Numbers numbers) const {
    Number number = 0;
    bool zeroWillDo = numbers == Numbers::ZeroForOthers || (numbers == Numbers::ZeroForEmpty && text.empty());
    // The read is tried in every mode; `numbers` only decides whether its failure is an error.
    if (!Text::Read(text, number) && !zeroWillDo) {
        Fail(row, column, std::is_integral_v<Number> ? "a whole number" : "a number");
    }
    return number;
}

int CsvStreamReader::Int(int row, int column, Numbers numbers) const {
    return Convert<int>(row, column, Cell(row, column), numbers);
}

float CsvStreamReader::Float(int row, int column, Numbers numbers) const {
    return Convert<float>(row, column, Cell(row, column), numbers);
}

std::vector<int> CsvStreamReader::Ints(int row, int column, char separator, Numbers numbers) const {
    std::vector<int> list;
    // Returned before splitting, so an empty cell is no error even under Strict.
    if (Cell(row, column).empty()) return list;
    for (const std::string& piece : Text::Split(Cell(row, column), separator)) {
        list.push_back(Convert<int>(row, column, piece, numbers));
    }
    return list;
}

int64_t CsvStreamReader::EnumNumber(int row, int column, const Type& type) const {
    int64_t number = 0;
    if (!Text::ReadEnum(Cell(row, column), type, true, number)) Fail(row, column, "a name known there");
    return number;
}
