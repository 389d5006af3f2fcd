/*
 * Plays a file's sound by decoding it on a detached thread into the voice's buffer, while the
 * mixer empties that buffer. write() blocks when the buffer is full, which keeps the decoding just
 * ahead of what is heard.
 */
#include "runtime/media/Track.h"

#include "runtime/base/numbers.h"
#include "runtime/host/loop.h"

#include <thread>

namespace rt {

void Track::play(double start, int extraRepeats)
{
    start_ = std::max(toInt32(start), 0) * int64_t{sampleRate} / 1000;
    std::thread([self = std::static_pointer_cast<Track>(shared_from_this()), extraRepeats] {
        self->decode(extraRepeats);
    }).detach();
    Voice::start();
}

double Track::position() const
{
    const int64_t run = run_;
    int64_t heard = this->heard();
    // With runs of 1000 pairs, 2500 heard means 500 into the third. Exactly 1000 stays, so a sound
    // that has ended reports its end.
    if (run > 0 && heard > run) heard %= run;
    return static_cast<double>(start_ + heard) * 1000 / sampleRate;
}

void Track::decode(int extraRepeats)
{
    try {
        Resampler resampler;
        for (int left = extraRepeats; left >= 0 && !stopped(); --left) {
            run_ = decodeRun(resampler);
            // Nothing lies after `start_`, so further runs would be empty too.
            if (run_ == 0) break;
        }
    } catch (const std::exception& error) {
        loop::post([self = std::static_pointer_cast<Track>(shared_from_this()), text = std::string(error.what())] {
            self->failed(text);
        });
    }
    // Needed after an error as well: without it the voice would stay active forever.
    finish();
}

int64_t Track::decodeRun(Resampler& resampler)
{
    Decoder decoder(file_, format_, AVMEDIA_TYPE_AUDIO, [this] { return stopped(); });
    int64_t skip = start_ * 2;
    int64_t written = 0;
    while (const AVFrame* frame = decoder.next()) {
        auto samples = resampler.convert(*frame);
        const auto skipped = std::min(skip, static_cast<int64_t>(samples.size()));
        skip -= skipped;
        samples = samples.subspan(static_cast<size_t>(skipped));
        written += static_cast<int64_t>(samples.size() / 2);
        if (!write(samples)) break;
    }
    return written;
}

} // namespace rt
