#include "engine/Log.h"

#include <gtest/gtest.h>

#include <cstdlib>

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    // Errors that a test did not ask for are among its failures.
    Log::SetPrinted(std::getenv("SHOW_LOG") != nullptr);
    return RUN_ALL_TESTS();
}
