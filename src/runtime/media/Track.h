#pragma once

#include "runtime/media/Decoder.h"
#include "runtime/media/Voice.h"

namespace rt {

// A voice that plays the sound of a file, decoded on a thread of its own just ahead of what is heard.
class Track : public Voice {
public:
    Track(std::shared_ptr<MediaFile> file, const char* format, double volume)
        : Voice(volume), file_(std::move(file)), format_(format)
    {
    }

    // Each of the runs begins at `start`, in milliseconds, and goes to the end of the file.
    void play(double start = 0, int extraRepeats = 0);
    // Milliseconds from the beginning of the file.
    double position() const;

private:
    // On the main thread, before ended(): nothing could be heard.
    virtual void failed(const std::string&) {}

    void decode(int extraRepeats);
    // Pairs written.
    int64_t decodeRun(Resampler& resampler);

    std::shared_ptr<MediaFile> file_;
    const char* format_;
    int64_t start_ = 0; // in pairs, as the length of a run
    std::atomic<int64_t> run_ = 0;
};

} // namespace rt
