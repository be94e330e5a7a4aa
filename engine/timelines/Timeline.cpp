/*
 * Reads clips from a JSON file and runs them against a clock. Play makes new clips sorted by their
 * start, OnUpdate moves the clock and has Advance take each entry from Waiting through Running to
 * Over, and Pause, Resume, Stop and SetTime change the stages in between. Hooks may call back into
 * the timeline, so the loops hold their own pointer to the entries, and a stage is set before its
 * hook is called.
 */
#include "engine/timelines/Timeline.h"

#include "engine/runtime/DataFile.h"
#include "engine/runtime/Guard.h"

REGISTER_RECORD(TimelineClip) {}

REGISTER_COMPONENT(Timeline) {
    Field("file", &Timeline::file);
    Field("playsAtStart", &Timeline::playsAtStart);
    Field("realTime", &Timeline::realTime);
    Field("onEnd", &Timeline::onEnd);
    Operation("Play", &Timeline::Play);
    Operation("Pause", &Timeline::Pause);
    Operation("Resume", &Timeline::Resume);
    Operation("JumpToEnd", &Timeline::JumpToEnd);
}

// --- The file

void Timeline::Read() {
    // A new name is noticed at the next call; changed contents under the same name are not.
    if (dataFile == file) return;
    dataFile = file;
    duration = 0;
    data = file.empty() ? Value() : LoadData("timelines/" + file + ".json");
    for (const Value& entry : data.AsList()) {
        // The latest end counts, not the last entry: 4 s from 1 and 1 s from 3 give a duration of
        // 5.
        double end = entry["at"].AsNumber() + entry["for"].AsNumber();
        duration = std::max(duration, static_cast<float>(end));
    }
}

float Timeline::Duration() {
    Read();
    return duration;
}

Timeline::Entries Timeline::MakeClips() {
    Read();
    auto made = std::make_shared<std::vector<Entry>>();
    Reader reader;
    reader.source = "timelines/" + file + ".json";
    reader.origin = object;
    for (const Value& entry : data.AsList()) {
        for (auto& [name, fields] : entry.AsMap()) {
            // Each other key names a clip type, so one entry can hold several clips that share its
            // times.
            if (name == "at" || name == "for") continue;
            const Type* type = Type::Find(name);
            auto clip = type && type->Is<TimelineClip>() ? type->Make<TimelineClip>() : nullptr;
            if (!clip) {
                reader.Mistake(fields, "there is no timeline clip '" + name + "'");
                continue;
            }
            auto* target = static_cast<Referable*>(clip.get());
            if (fields.IsMap()) {
                ReadRecord(fields, target, *type, reader);
            } else if (!type->Fields().empty()) {
                // A plain value in place of a map goes to the first field of the clip.
                type->Fields().front()->set(target, fields, reader);
            }
            clip->timeline = this;
            clip->start = static_cast<float>(entry["at"].AsNumber());
            clip->length = static_cast<float>(entry["for"].AsNumber());
            made->push_back({std::move(clip)});
        }
    }
    // Stable, so that entries with the same start keep the order of the file.
    std::stable_sort(made->begin(), made->end(),
                     [](const Entry& a, const Entry& b) { return a.clip->start < b.clip->start; });
    return made;
}

// --- Playing

void Timeline::Play() {
    Stop();
    // The second pointer keeps this list alive if an OnStart calls Play and thereby replaces
    // entries.
    Entries started = entries = MakeClips();
    now = 0;
    state = State::Playing;
    for (Entry& entry : *started) Call(entry, &TimelineClip::OnStart);
}

void Timeline::Pause() {
    if (state != State::Playing) return;
    state = State::Paused;
    Move(Stage::Running, Stage::Paused, &TimelineClip::OnPause);
}

void Timeline::Resume() {
    if (state != State::Paused) return;
    state = State::Playing;
    Move(Stage::Paused, Stage::Running, &TimelineClip::OnBegin);
}

void Timeline::Stop() {
    state = State::Stopped;
    // Clips that still wait are left alone: what hasn't begun gets no OnEnd.
    Move(Stage::Running, Stage::Over, &TimelineClip::OnEnd);
    Move(Stage::Paused, Stage::Over, &TimelineClip::OnEnd);
}

void Timeline::Move(Stage from, Stage to, void (TimelineClip::*hook)()) {
    Entries present = entries;
    if (!present) return;
    for (Entry& entry : *present) {
        // Asked at each entry's turn, since the hook of an earlier one may have changed its stage.
        if (entry.stage != from) continue;
        entry.stage = to;
        Call(entry, hook);
    }
}

void Timeline::SetTime(float seconds) {
    now = Clamp(seconds, 0, Duration());
    Entries present = entries;
    if (!present) return;
    for (Entry& entry : *present) {
        float start = entry.clip->start, end = start + entry.clip->length;
        bool hasBegun = entry.stage == Stage::Running || entry.stage == Stage::Paused;
        if (hasBegun && start <= now && now < end) continue;
        // A clip from 2 to 4 waits at 1, and also at 3, where the next OnUpdate begins it; at 4 it
        // is over. One without length at 2 still waits at exactly 2, so it isn't skipped. Going
        // back makes clips that were over wait again.
        entry.stage = now < end || now <= start ? Stage::Waiting : Stage::Over;
        if (hasBegun) Call(entry, &TimelineClip::OnEnd);
    }
}

void Timeline::OnStart() {
    if (playsAtStart) Play();
}

void Timeline::OnUpdate() {
    if (!IsPlaying()) return;
    now += realTime ? Time::UnscaledDelta() : Time::Delta();
    Entries present = entries;
    for (Entry& entry : *present) {
        Advance(entry);
        // A clip may have paused, stopped or restarted the timeline, and then the rest of this
        // pass must not run.
        if (!IsPlaying() || entries != present) return;
    }
    if (!Time::HasCome(now, duration)) return;
    now = duration;
    // Before the calls, so that one of them can play the timeline again without being stopped here
    // afterwards.
    state = State::Stopped;
    // Goes through a copy, so that a call may change onEnd.
    for (const ObjectCall& call : std::vector(onEnd)) call.Run();
    Ended();
}

// Goes through all stages in one call if need be: a clip shorter than a frame still gets OnBegin,
// OnFrame with 1 and OnEnd.
void Timeline::Advance(Entry& entry) {
    const TimelineClip& clip = *entry.clip;
    if (entry.stage == Stage::Waiting && Time::HasCome(now, clip.start)) {
        entry.stage = Stage::Running;
        Call(entry, &TimelineClip::OnBegin);
    }
    if (entry.stage != Stage::Running) return;
    bool isOver = Time::HasCome(now, clip.start + clip.length);
    // One second into a clip of four gives 0.25. A clip without length is over at once and gets 1,
    // without dividing by zero.
    float part = isOver ? 1 : Clamp01(static_cast<float>((now - clip.start) / clip.length));
    Guard::Run(this, "a clip", [&] { entry.clip->OnFrame(part); });
    // If OnFrame itself stopped the timeline, the clip has had its OnEnd already and must not get
    // a second one.
    if (entry.stage != Stage::Running || !isOver) return;
    entry.stage = Stage::Over;
    Call(entry, &TimelineClip::OnEnd);
}

void Timeline::OnDisable() { Stop(); }

void Timeline::Call(Entry& entry, void (TimelineClip::*hook)()) {
    Guard::Run(this, "a clip", [&] { (entry.clip.get()->*hook)(); });
}
