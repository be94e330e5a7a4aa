#pragma once

#include "engine/Event.h"
#include "engine/timelines/ObjectCall.h"
#include "engine/timelines/TimelineClip.h"

#include <memory>

// Plays a scene by the clock: a file assets/timelines/<name>.json with a list of clips,
//
//     [
//       { "at": 0, "for": 4, "Activate": "Commentator" },           // on meanwhile, off afterwards
//       { "at": 0.5, "PlayState": { "animator": "Commentator", "state": "Wave" } },
//       { "at": 2, "Call": { "object": "Stage", "operation": "Blink", "arguments": [3] } },
//       { "at": 6 }                                                  // just makes it that long
//     ]
//
// where any class of clips may stand. A text in place of fields is the first of them.
class Timeline : public Component {
public:
    std::string file;
    bool playsAtStart = false;
    bool realTime = false;           // instead of scaled time
    std::vector<ObjectCall> onEnd;   // run when the end is reached
    Event<> Ended;                   // the same for code

    void Play();   // from the start
    void Pause();
    void Resume();   // where it was
    bool IsPlaying() const { return state == State::Playing; }
    float Duration();
    float Now() const { return static_cast<float>(now); }
    // What lies in between is left out: running clips end, others begin in their middle. A jump to the end
    // is followed by the end signal like any other way there.
    void SetTime(float seconds);
    void JumpToEnd() { SetTime(Duration()); }

    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    enum class State { Stopped, Playing, Paused };
    enum class Stage { Waiting, Running, Paused, Over };
    struct Entry {
        std::unique_ptr<TimelineClip> clip;
        Stage stage = Stage::Waiting;
    };
    using Entries = std::shared_ptr<std::vector<Entry>>;

    void Read();
    Entries MakeClips();
    void Advance(Entry& entry);
    void Stop();
    // All clips in one stage go over to another.
    void Move(Stage from, Stage to, void (TimelineClip::*hook)());
    void Call(Entry& entry, void (TimelineClip::*hook)());

    Value data;
    std::string dataFile;   // that `data` was read from
    float duration = 0;
    Entries entries;   // by start; who walks them holds them, as a clip may start the timeline anew
    double now = 0;
    State state = State::Stopped;
};
