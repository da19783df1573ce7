#pragma once

#include <utility>

/// Calls at the end of its block; in a routine also when that is stopped half-way.
template <class Call>
class Finally {
public:
    explicit Finally(Call newCall) : call(std::move(newCall)) {}
    Finally(const Finally&) = delete;
    Finally& operator=(const Finally&) = delete;
    ~Finally() { call(); }

private:
    Call call;
};
