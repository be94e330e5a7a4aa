/*
 * Checks the reader of comma-separated tables and the editor of settings files. Table tests turn a
 * row or an error into one string, so that the layout of cells and the exact wording of messages
 * can be compared. The settings test opens, changes and closes a file, and looks at its text only
 * after Close.
 */
#include "tests/support/EngineTest.h"

#include "engine/data/CsvStreamReader.h"
#include "engine/data/Files.h"
#include "engine/data/INIParser.h"

namespace {

class TablesTest : public EngineTest {};

// Catches CsvError alone; another exception passes through and fails the test.
std::string ErrorOf(const std::function<void()>& action) {
    try {
        action();
    } catch (const CsvError& error) {
        return error.what();
    }
    return "no error";
}

std::string RowOf(const std::string& text) {
    CsvStreamReader table("table", text);
    std::string row;
    // Columns count from 1 up to and including ColCount. The bar before each cell makes an empty
    // one visible: a,,c gives |a||c.
    for (int column = 1; column <= table.ColCount(); ++column) row += "|" + table.Cell(1, column);
    return row;
}

}   // namespace

TEST_F(TablesTest, CellsFollowTheRulesOfQuotes) {
    // Inside quotes a doubled quote stands for one, so four quotes give a single one, yet a cell
    // of just two quotes stays as it is. A quote behind a space opens nothing. A line break inside
    // quotes turns into the visible characters \r\n, and a byte order mark is dropped.
    const std::pair<const char*, const char*> cases[] = {
        {"a,b,,c\n", "|a|b||c"},
        {"a,\"b,c\",d", "|a|b,c|d"},
        {"x,\",\",y", "|x|,|y"},
        {"\"say \"\"hi\"\"\"", "|say \"hi\""},
        {"\"\"\"\"", "|\""},
        {"\"\",a", "|\"\"|a"},
        {" \"a\"", "| \"a\""},
        {"\"one\r\ntwo\",3", "|one\\r\\ntwo|3"},
        {"\xEF\xBB\xBFkey,值", "|key|值"},
    };
    for (auto& [text, row] : cases) EXPECT_EQ(RowOf(text), row) << text;
    // The first text ends inside quotes; the second goes on behind a closing quote without a
    // comma.
    EXPECT_EQ(ErrorOf([] { CsvStreamReader("t", "a\n\"b"); }), "CSV文件的格式有错误");
    EXPECT_EQ(ErrorOf([] { CsvStreamReader("t", "\"a,b\"c"); }), "数据格式有问题");
}

TEST_F(TablesTest, CellsAreAskedForByRowAndColumn) {
    // Rows and columns count from 1 with the header as row 1, and the last line break adds no row,
    // which makes four.
    CsvStreamReader table("ConfigFiles/levels", "level,hp,bosses,kind\n1,250,3-5\n\nx,,,Strict\n");
    EXPECT_EQ(table.RowCount(), 4);
    EXPECT_EQ(table.Int(2, 2), 250);
    EXPECT_EQ(table.Ints(2, 3, '-'), (std::vector<int>{3, 5}));
    EXPECT_EQ(table.Cell(2, 4), "") << "a short row";
    EXPECT_EQ(table.Cell(3, 1), "") << "a blank line is a row";
    EXPECT_EQ(ErrorOf([&] { table.Cell(2, 5); }), "没有当前列的数据");
    // Row and column are both wrong here, and the row is reported.
    EXPECT_EQ(ErrorOf([&] { table.Cell(0, 0); }), "行数不能小于0");
    // -1 passes as a limit, while 0 doesn't.
    EXPECT_EQ(ErrorOf([&] { table.CheckMaxRowValid(-1); }), "no error");
    EXPECT_EQ(ErrorOf([&] { table.CheckMaxRowValid(0); }), "行数不能等于0或小于-1");
    EXPECT_EQ(ErrorOf([&] { table.CheckMaxColValid(5); }), "没有当前列的数据");
    EXPECT_EQ(ErrorOf([&] { table.Int(4, 1); }),
              "ConfigFiles/levels, row 4, column 1: expected a whole number, found 'x'");
    // ZeroForEmpty forgives only an empty cell and still refuses the x; ZeroForOthers turns that
    // into 0 too.
    EXPECT_EQ(table.Int(4, 2, CsvStreamReader::Numbers::ZeroForEmpty), 0);
    EXPECT_NE(ErrorOf([&] { table.Int(4, 1, CsvStreamReader::Numbers::ZeroForEmpty); }), "no error");
    EXPECT_EQ(table.Float(4, 1, CsvStreamReader::Numbers::ZeroForOthers), 0);
}

TEST_F(TablesTest, FilesMayBeInOtherEncodings) {
    std::string path = Files::UserFolder() + "/old.csv";
    // D6 B5 is the character in GBK, but also valid UTF-8 for a different one, so the encoding has
    // to be named.
    Files::Write(path, "key,\xD6\xB5\n");
    EXPECT_EQ(CsvStreamReader::FromFile(path, "GBK").Cell(1, 2), "值");
}

TEST_F(TablesTest, SettingsKeepEveryLineThatDidNotChange) {
    std::string path = Files::UserFolder() + "/settings.ini";
    INIParser file;
    file.Open(path);
    file.WriteValue("GameSettings", "volume", 70);
    file.Close();
    std::string text;
    Files::Read(path, text);
    // A new section gets a blank line before it, even at the top of the file.
    EXPECT_EQ(text, "\n[GameSettings]\nvolume=70\n");

    Files::Write(
        path,
        "lost = 1\n  a comment\n[A]\nx = 1\nx = 2\n; note = y\n\n[B]\ngone=1\nkept = 3=4\n[A]\nx = 9\nz=1\n");
    file.Open(path);
    // Of two equal keys the first counts, and a value begins behind the first equals sign, so kept
    // holds 3=4.
    EXPECT_EQ(file.ReadValue("A", "x", 0), 1);
    EXPECT_EQ(file.ReadValue("A", "; note", ""), "y");
    EXPECT_EQ(file.ReadValue("B", "kept", ""), "3=4");
    EXPECT_FALSE(file.IsKeyExists("A", "z")) << "only the first section of a name counts";
    file.WriteValue("A", "x", "1,250");
    // A line break would split the entry in two; the file gets a space instead.
    file.WriteValue("A", "new", "two\nlines");
    file.KeyDelete("B", "gone");
    EXPECT_EQ(file.ReadValue("A", "x", 0), 1250);
    EXPECT_EQ(file.ReadValue("A", "new", 5), 5) << "no number";
    file.Close();
    Files::Read(path, text);
    // A changed line is written without spaces around its equals sign, while kept stays as it was.
    // The new key goes behind the last entry of its section and before the blank line.
    EXPECT_EQ(text,
              "lost = 1\na comment\n[A]\nx=1,250\nx = 2\n; note = y\nnew=two lines\n\n[B]\nkept = 3=4\n[A]\n"
              "x = 9\n");
}
