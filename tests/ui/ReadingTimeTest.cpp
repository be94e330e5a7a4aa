#include "tests/ui/FormTest.h"

#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmPanel.h"

using Input::Key;
using Input::PadElement;

// Which answer would follow depends on the device: the hurried one gives none.
TEST_F(FormTest, WhatMustBeReadTakesNoAnswerFromHurriedFingers) {
    int answers = 0;
    Ref<ConfirmPanel> question;
    auto touch = [&] {
        Vec2 yes = MiddleOf(question->confirmButton->object);
        Input::Feed::Touch(1, yes);
        Frames(1);
        Input::Feed::LiftFinger(1);
        Frames(1);
    };
    const std::function<void()> devices[] = {
        [] { Press(Key::Return); },
        [] { Press(Key::Escape); },
        [] { PressPad(PadElement::B); },
        [] { PressPad(PadElement::A); },
        [&] { Click(MiddleOf(question->confirmButton->object)); },
        touch,
    };
    for (const auto& press : devices) {
        SCOPED_TRACE(&press - devices);
        auto answer = [&] { ++answers; };
        question = ConfirmPanel::Ask(
            {.content = "Forms.Back", .onConfirm = answer, .onCancel = answer, .mustBeRead = true});
        answers = 0;
        for (int i = 0; i < 4; ++i) {
            Run(0.2f);
            press();
        }
        EXPECT_EQ(answers, 0);
        EXPECT_TRUE(question->IsShow());
        Run(0.6f);
        press();
        EXPECT_EQ(answers, 1);
        Run(0.3f);
        EXPECT_FALSE(question->IsShow());
    }
}

TEST_F(FormTest, WhoeverNeverStopsPressingGetsOnAfterAWhile) {
    bool isAnswered = false;
    ConfirmPanel::Ask({.content = "Forms.Back", .onConfirm = [&] { isAnswered = true; }, .mustBeRead = true});
    auto press = [] {
        Run(0.2f);
        Press(Key::Return);
    };
    for (int i = 0; i < 20; ++i) press();
    EXPECT_FALSE(isAnswered);
    for (int i = 0; i < 10; ++i) press();
    EXPECT_TRUE(isAnswered);
}

TEST_F(FormTest, YesAndNoAtOnceIsNo) {
    std::string answers;
    ConfirmPanel::Ask({.content = "Forms.Back",
                       .onConfirm = [&] { answers += "yes "; },
                       .onCancel = [&] { answers += "no "; }});
    Run(1);
    Input::Feed::Press(Key::Return);
    Press(Key::Escape);
    Input::Feed::Release(Key::Return);
    Run(0.3f);
    EXPECT_EQ(answers, "no ");
}
