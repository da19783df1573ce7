/*
 * Joins seconds and nanoseconds of the calling thread's CPU clock into milliseconds.
 */
#include "platform/draw/DriverTime.h"

#include <ctime>

double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
}
