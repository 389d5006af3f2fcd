#pragma once

#include <algorithm>
#include <vector>

// Counts the marked frames that an animation has passed, each once, also when it skips frames.
class FrameCallBackUtil {
public:
    FrameCallBackUtil() = default;
    // In any order; equal marks each count.
    explicit FrameCallBackUtil(std::vector<int> frames) : marks_(std::move(frames))
    {
        std::sort(marks_.begin(), marks_.end());
    }

    // How many marks up to this frame haven't been told of yet.
    int check(double frame)
    {
        const size_t before = done_;
        while (!hasDone() && marks_[done_] <= frame) ++done_;
        return static_cast<int>(done_ - before);
    }
    bool hasDone() const { return done_ == marks_.size(); }
    void allDone() { done_ = marks_.size(); }
    void clear() { done_ = 0; }

private:
    std::vector<int> marks_;
    size_t done_ = 0;
};
