#pragma once

#include <benchmark/benchmark.h>

// What frames ask of the graphics card, counted on the way to it.
namespace DrawCounter {

void Begin();   // when the engine has been started with drawing; counts from nothing
// Lets frames pass that are not drawn, and so not counted.
void Skip(int frames);
void Report(benchmark::State& state);   // a frame's mean, for one drawn frame an iteration

struct Work {
    double calls = 0, triangles = 0, uploaded = 0;   // bytes
};
Work SoFar();

}   // namespace DrawCounter
