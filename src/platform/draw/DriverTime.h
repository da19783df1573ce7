#pragma once

/// Time that this thread has worked; waiting and other programs don't count.
double ThreadMilliseconds();

/// Lives while the main thread is inside the graphics library.
class InDriver {
public:
    InDriver() : begin(ThreadMilliseconds()) {}
    ~InDriver() { spent += ThreadMilliseconds() - begin; }
    InDriver(const InDriver&) = delete;
    InDriver& operator=(const InDriver&) = delete;

    /// Since the program began.
    static double Milliseconds() { return spent; }

private:
    double begin;
    static inline double spent = 0;
};
