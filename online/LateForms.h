#pragma once

// An answer of the server may come at any time. What it opens by itself waits for this:
//
//     co_await Until(LateForms::MayOpen);
namespace LateForms {

bool MayOpen();   // no scene loads, nobody is fighting, and none of the rest room's things is in use

}   // namespace LateForms
