/*
 * Names the numbers by which the game asks the input engine for actions, categories and players.
 * The enums are unscoped, so their values pass as plain int. A number changed here but not in the
 * configuration would read another action without any error.
 */
#pragma once

// The numbers of the input configuration in assets/input.json.
namespace InputConsts {

enum Action {
    UIHorizontal = 0,
    UIVertical = 3,
    UISubmit = 4,
    UICancel = 5,
    Move_Horizontal = 6,
    Move_Vertical = 7,
    Look_Horizontal = 8,
    Look_Vertical = 9,
    Attack = 10,
    Jump = 11,
    Dodge = 12,
    Perform = 13,
    Prop = 14,
    Rena = 15,
    Menu = 16,
    Skip = 21,
    Zoom = 22,
    Rotate_Horizonal = 23,
    Rotate_Vertical = 24,
    Next_Tab = 25,
    Previous_Tab = 26,
    Next_Option = 27,
    Previous_Option = 28,
    Block_Horizontal = 38,
    Block_Vertical = 39,
    ButtonX = 42,
    ButtonY = 43,
    ExtraConfirm = 44,
    ExtraCancel = 45,
    PlaceCube = 46,
    DeleteCube = 47,
    UndoCube = 48,
    RecoverCube = 49,
};

enum Category { Default = 0, UI = 2, Gameplay = 3 };
enum Player { Player0 = 0, System = 9999999 };

}   // namespace InputConsts
