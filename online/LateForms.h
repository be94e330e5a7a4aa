#pragma once

// An answer of the server may come at any time. What it opens by itself waits for this:
//
//     co_await Until(LateForms::MayOpen);
namespace LateForms {

bool MayOpen();   // no scene loads, and nobody is fighting

}   // namespace LateForms
