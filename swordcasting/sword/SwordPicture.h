#pragma once

#include "swordcasting/sword/SwordData.h"

class Value;

// The swords of the game are drawn in assets/swords/<id>.json, seen on their flat side with the tip to the
// right, a letter for each block (see assets/templates/items/blocks.json):
//
//     { "body": 2,                          // rows from the middle that are the body; the others are a blade
//       //           hand     guard body and blades          head
//       "picture": ["        |   gg|                        |        ",
//                   "        |  ggg|ssssssssssssssssssssssss|        ",
//                   "gg      | gggg|tttttttttttttttttttttttt|sss     ",
//                   "ggwwwwww|ggbbg|tttttttttttttttttttttttt|tttsssss"],
//       "ridge": ["bbbbbbbbbb  "] }         // lies on both sides of the body, from the guard on
//
// A picture ends at the sword's middle line. The other half is its mirror image, unless "otherHalf" draws it,
// going on from that line.
namespace SwordPicture {

SwordData Read(const Value& data, int swordId, const std::string& source);

}   // namespace SwordPicture
