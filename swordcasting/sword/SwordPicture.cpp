/*
 * Turns a drawing made of letters into a sword of eight parts. PictureReader does its work while
 * it is constructed: it lists the blocks by letter, adds the parts, and reads each half from the
 * middle line outward, cutting a row into hand, guard, body or blade, and head. Mistakes in the
 * drawing go to its Reader with the value they lie in. Read then combines the parts, which gives
 * the blocks their positions.
 */
#include "swordcasting/sword/SwordPicture.h"

#include "engine/data/Text.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SwordBlock.h"
#include "swordcasting/sword/SwordLayout.h"

#include <algorithm>
#include <map>

namespace {

class PictureReader {
public:
    SwordData sword;

    PictureReader(const Value& data, int swordId, const std::string& source)
        : bodyRows(static_cast<int>(data["body"].AsInt(2))) {
        reader.source = source;
        for (int id : ItemRepertory::GetItemIds(ItemType::SwordBlock))
            blocks[SwordBlock::Find(id)->letter] = id;
        // Adds the eight parts before a row is read, so that one without blocks is still there for
        // the check below.
        for (SwordPartType type : SwordPartTypes) sword[type].swordPartItemId = SwordPartId(swordId, type);

        Value::List left = Outward(data["picture"]), ridge = Outward(data["ridge"]);
        ReadHalf(left, ridge, true);
        // The last row of `picture` lies at the middle line, so Outward turned the list round;
        // `otherHalf` starts at that line and is taken as it is.
        ReadHalf(data.Has("otherHalf") ? data["otherHalf"].AsList() : left, ridge, false);
        for (const SwordData::SwordPartInfo& part : sword.partInfos) {
            if (part.blockInfos.empty()) reader.Mistake(data, "each of the eight parts needs a block");
        }
    }

private:
    static Value::List Outward(const Value& rows) { return {rows.AsList().rbegin(), rows.AsList().rend()}; }

    void ReadHalf(const Value::List& rows, const Value::List& ridge, bool isLeft) {
        using enum SwordPartType;
        for (int out = 0; out < std::ssize(rows); ++out) {
            const Value& row = rows[static_cast<size_t>(out)];
            std::vector<std::string> pieces = Text::Split(row.AsText(), '|');
            // A row with too few pieces gets empty ones, which ReadRow reports for their length.
            pieces.resize(4);
            ReadRow(row, pieces[0], Hand, Column(Hand, out, isLeft));
            ReadRow(row, pieces[1], Grid, Column(Grid, out, isLeft));
            ReadRow(row, pieces[3], Head, Column(Head, out, isLeft));
            // A blade starts where the body ends: with 2 body rows, row 2 is column 3 of the left
            // blade and column 0 of the right one.
            if (out < bodyRows) {
                ReadRow(row, pieces[2], Body, Column(Body, out, isLeft));
            } else if (isLeft) {
                ReadRow(row, pieces[2], LeftBlade,
                        SwordLayout::FullSize(LeftBlade).length - 1 - (out - bodyRows));
            } else {
                ReadRow(row, pieces[2], RightBlade, out - bodyRows);
            }
        }
        for (int out = 0; out < std::ssize(ridge); ++out) {
            const Value& row = ridge[static_cast<size_t>(out)];
            for (SwordPartType type : {TopRidge, BottomRidge})
                ReadRow(row, row.AsText(), type, Column(type, out, isLeft));
        }
    }

    // That which lies `out` cells from the middle line.
    static int Column(SwordPartType type, int out, bool isLeft) {
        // In the guard's 12 columns, the row at the middle line is column 5 on the left and 6 on
        // the right. Far rows can fall outside a grid, which ReadRow accepts while they are blank.
        int middle = SwordLayout::FullSize(type).length / 2;
        return isLeft ? middle - 1 - out : middle + out;
    }

    void ReadRow(const Value& row, const std::string& letters, SwordPartType type, int x) {
        Size size = SwordLayout::FullSize(type);
        if (std::ssize(letters) != size.width) {
            return reader.Mistake(row, "'" + letters + "' has to be " + std::to_string(size.width) + " long");
        }
        for (int y = 0; y < size.width; ++y) {
            // The text runs from hand to tip, but y counts from the tip, so y 0 is the last
            // letter.
            std::string letter(1, letters[static_cast<size_t>(size.width - 1 - y)]);
            if (letter == " ") continue;
            if (!blocks.contains(letter))
                return reader.Mistake(row, "no block has the letter '" + letter + "'");
            if (!size.Contains({x, y}))
                return reader.Mistake(row, "'" + letters + "' is too far from the middle");
            sword[type].blockInfos.push_back({blocks[letter], {x, y}});
        }
    }

    int bodyRows;
    Reader reader;
    std::map<std::string, int> blocks;   // ids by letter
};

}   // namespace

SwordData SwordPicture::Read(const Value& data, int swordId, const std::string& source) {
    SwordData sword = PictureReader(data, swordId, source).sword;
    SwordLayout::Combine(sword, SwordCastingMode::SwordPart);
    return sword;
}
