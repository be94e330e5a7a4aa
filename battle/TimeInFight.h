#pragma once

// What the player is asked to keep up, for the audience or for a match, counts only while he fights.
namespace TimeInFight {

bool IsPlayerUp();   // not lying on the sand, where first aid may still reach him
// Seconds of this frame. None while he is down, time stands still for all but him, or a scene holds and protects him.
float Delta();

// For whoever slows the others down for a while, in each frame of it: the slow motion of a part that breaks meanwhile
// ends at full speed. That of a win is to do so.
void KeepSlow(float scale);

}   // namespace TimeInFight
