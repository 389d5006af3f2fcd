#pragma once

#include "runtime/media/Decoder.h"
#include "runtime/media/Voice.h"

namespace rt {

// A voice that plays the sound of a file. A thread of its own decodes the file just ahead of what is heard.
class Track : public Voice {
public:
    Track(std::shared_ptr<MediaFile> file, const char* format, double volume)
        : Voice(volume), file_(std::move(file)), format_(format)
    {
    }

    // Plays the file 1 + `extraRepeats` times, each time from `start`, in milliseconds, to its end.
    void play(double start = 0, int extraRepeats = 0);
    // Milliseconds since the beginning of the file.
    double position() const;

private:
    // Called on the main thread, before ended(), when nothing could be heard.
    virtual void failed(const std::string&) {}

    void decode(int extraRepeats);
    // Returns how many pairs of samples it has written.
    int64_t decodeRun(Resampler& resampler);

    std::shared_ptr<MediaFile> file_;
    const char* format_;
    int64_t start_ = 0; // in pairs of samples
    std::atomic<int64_t> run_ = 0;
};

} // namespace rt
