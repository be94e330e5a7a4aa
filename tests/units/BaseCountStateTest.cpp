#include "units/attributes/BaseCountState.h"

#include <gtest/gtest.h>

#include <string>

// + and - raise and lower, P and M do so by force, 0 clears. Heard: each change, ! when it was forced.
TEST(BaseCountStateTest, IsOnWhileMoreHaveRaisedThanLoweredIt) {
    struct {
        const char* steps;
        int count;
        const char* heard;
    } cases[] = {
        {"++-", 1, "+"},      {"-+", 0, ""},    {"+++P", 1, "+"},  {"++M+", 0, "+-!"},
        {"++M++", 1, "+-!+"}, {"--P", 1, "+!"}, {"++0", 0, "+-!"}, {"-0+", 1, "+"},
    };
    for (auto& [steps, count, expected] : cases) {
        BaseCountState state;
        std::string heard;
        state.OnStateChangeEvent.Add([&](bool isForced) {
            heard += state.IsActive() ? "+" : "-";
            if (isForced) heard += "!";
        });
        for (char step : std::string(steps)) {
            if (step == '0') {
                state.ClearState();
            } else {
                state.SetState(step == '+' || step == 'P', step == 'P' || step == 'M');
            }
        }
        EXPECT_EQ(state.StateCount(), count) << steps;
        EXPECT_EQ(heard, expected) << steps;
    }
}
