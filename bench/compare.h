#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <limits>

// The processor's time that this thread has taken, in seconds: what else the machine does counts for little.
inline double ThreadSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

template <class Call>
double SecondsOf(Call&& call) {
    const double start = ThreadSeconds();
    call();
    return ThreadSeconds() - start;
}

// Runs two ways to do the same in turn. The label tells bench/run how long the first takes compared with the second,
// and the goal.
template <class First, class Second>
void Compare(benchmark::State& state, double goal, First&& first, Second&& second) {
    double fastestFirst = std::numeric_limits<double>::infinity(), fastestSecond = fastestFirst;
    for (auto _ : state) {
        fastestFirst = std::min(fastestFirst, SecondsOf(first));
        fastestSecond = std::min(fastestSecond, SecondsOf(second));
    }
    char label[100];
    std::snprintf(label, sizeof(label), "%.2f times|at most %g times", fastestFirst / fastestSecond, goal);
    state.SetLabel(label);
}
