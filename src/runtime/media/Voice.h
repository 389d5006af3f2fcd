#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace rt {

// All voices are mixed as stereo floats at this rate.
inline constexpr int sampleRate = 44100;

// A sound on its way to the device. A decoder's thread writes the samples, and the device's thread takes them away.
class Voice : public std::enable_shared_from_this<Voice> {
public:
    explicit Voice(double volume) { setVolume(volume); }
    virtual ~Voice() = default;

    // The number of voices that are heard at present.
    static int playing();
    // From now on the voice is heard as soon as something is written.
    void start();
    void stop();
    void setVolume(double volume);
    // The number of sample pairs that the device has taken.
    int64_t heard() const;
    // True until the voice is stopped or heard to its end.
    bool active() const;

    // Waits until there is room. Returns false when the voice was stopped.
    bool write(std::span<const float> samples);
    // Tells that nothing more will be written.
    void finish();
    bool stopped() const { return stopped_; }

private:
    friend class Mixer;

    // Called on the main thread when all of the voice was heard.
    virtual void ended() {}
    // Adds the next samples to `out`. Returns false at the end.
    bool mixInto(std::span<float> out, float master);

    std::atomic<bool> stopped_ = false;
    std::atomic<float> volume_ = 1;

    // The mixer's lock guards all that follows.
    std::vector<float> ring_;
    size_t first_ = 0;
    size_t waiting_ = 0;
    int64_t heard_ = 0;
    float gain_ = -1; // at the end of the last samples; −1 before the first
    bool active_ = false;
    bool flowing_ = false;
    bool finished_ = false;
    std::condition_variable room_;
};

} // namespace rt
