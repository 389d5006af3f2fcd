#pragma once

#include <algorithm>
#include <vector>

// Counts the marked frames that an animation has passed, each once, also when it skips frames.
class FrameCallBackUtil {
public:
    FrameCallBackUtil() = default;
    // The frames may stand in any order. A frame that is listed twice counts twice.
    explicit FrameCallBackUtil(std::vector<int> frames) : marks_(std::move(frames))
    {
        std::sort(marks_.begin(), marks_.end());
    }

    // Returns how many marks up to this frame no earlier call has counted.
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
