#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace rt {

// Everything is mixed as stereo floats at this rate.
inline constexpr int sampleRate = 44100;

// One sound on its way to the device: a decoder's thread writes it, the device's thread takes it away.
class Voice : public std::enable_shared_from_this<Voice> {
public:
    explicit Voice(double volume) { setVolume(volume); }
    virtual ~Voice() = default;

    // How many there are at present.
    static int playing();
    // Heard from now on, as soon as something is written.
    void start();
    void stop();
    void setVolume(double volume);
    // Pairs of samples that the device has taken.
    int64_t heard() const;
    // Until stopped, or heard to the end.
    bool active() const;

    // Waits for room. False when the voice was stopped.
    bool write(std::span<const float> samples);
    // Nothing more will be written.
    void finish();
    bool stopped() const { return stopped_; }

private:
    friend class Mixer;

    // On the main thread, when all of it was heard.
    virtual void ended() {}
    // Adds the next samples to `out`. False at the end.
    bool mixInto(std::span<float> out, float master);

    std::atomic<bool> stopped_ = false;
    std::atomic<float> volume_ = 1;

    // Guarded by the mixer.
    std::vector<float> ring_;
    size_t first_ = 0;
    size_t waiting_ = 0;
    int64_t heard_ = 0;
    float gain_ = -1; // at the end of the last samples
    bool active_ = false;
    bool flowing_ = false;
    bool finished_ = false;
    std::condition_variable room_;
};

} // namespace rt
