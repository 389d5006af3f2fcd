#include "runtime/media/Voice.h"

#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/host/worker.h"
#include "runtime/media/Sound.h"

#include <SDL.h>
#include <algorithm>
#include <mutex>

namespace rt {

namespace {

constexpr size_t ahead = sampleRate; // half a second of pairs
constexpr size_t enough = ahead / 5;

// Between two looks at the device, in milliseconds.
constexpr int64_t shortestPause = 5000;
constexpr int64_t longestPause = 300'000;

float gainOf(double volume)
{
    return volume > 0 ? static_cast<float>(std::min(volume, 1.0)) : 0;
}

} // namespace

// The sound device, with all that is heard through it.
class Mixer {
public:
    static Mixer& instance()
    {
        static auto& mixer = *new Mixer; // its threads may outlive the program's statics
        return mixer;
    }

    void open()
    {
        if (watched_) return;
        if (!device_ && !openAnyDevice()) trace(std::string("no sound: ") + SDL_GetError());
        watch();
    }

    std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> voices;
    double master = 1;

private:
    // Opens the device again when needed, as the sound server may start or restart while the program runs. Each vain
    // attempt fills the log with its library's complaints, so the attempts get rarer.
    void watch()
    {
        watched_ = true;
        after(pause_, [this] {
            if (real_ && SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_PLAYING) return goOn();
            worker::run([this] { openAnyDevice(); }, [this] { goOn(); });
        });
    }

    void goOn()
    {
        pause_ = real_ ? shortestPause : std::min(2 * pause_, longestPause);
        watched_ = Voice::playing() > 0;
        if (watched_) watch();
    }

    bool openAnyDevice()
    {
        SDL_ResetHint(SDL_HINT_AUDIODRIVER); // over SDL 3, the driver that was named last would stay
        real_ = openDevice(nullptr);
        // Without a real device the sound isn't heard, but takes the same time.
        return real_ || openDevice("dummy");
    }

    bool openDevice(const char* driver)
    {
        if (SDL_AudioInit(driver) != 0) return false;
        SDL_AudioSpec wanted{};
        wanted.freq = sampleRate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 1024;
        wanted.callback = mix;
        device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (!device_) return false;
        SDL_PauseAudioDevice(device_, 0);
        return true;
    }

    static void mix(void*, Uint8* stream, int bytes)
    {
        const std::span out(reinterpret_cast<float*>(stream), static_cast<size_t>(bytes) / sizeof(float));
        std::ranges::fill(out, 0.F);
        auto& mixer = instance();
        const std::lock_guard lock(mixer.mutex);
        std::erase_if(mixer.voices, [&](const auto& voice) {
            if (voice->mixInto(out, gainOf(mixer.master))) return false;
            loop::post([voice] { voice->ended(); });
            return true;
        });
    }

    SDL_AudioDeviceID device_ = 0;
    bool real_ = false;
    bool watched_ = false;
    int64_t pause_ = shortestPause;
};

int Voice::playing()
{
    auto& mixer = Mixer::instance();
    const std::lock_guard lock(mixer.mutex);
    return static_cast<int>(mixer.voices.size());
}

void Voice::start()
{
    auto& mixer = Mixer::instance();
    mixer.open();
    const std::lock_guard lock(mixer.mutex);
    active_ = true;
    mixer.voices.push_back(shared_from_this());
}

void Voice::stop()
{
    auto& mixer = Mixer::instance();
    const std::lock_guard lock(mixer.mutex);
    stopped_ = true;
    active_ = false;
    std::erase(mixer.voices, shared_from_this());
    room_.notify_all();
}

void Voice::setVolume(double volume)
{
    volume_ = gainOf(volume);
}

int64_t Voice::heard() const
{
    const std::lock_guard lock(Mixer::instance().mutex);
    return heard_;
}

bool Voice::active() const
{
    const std::lock_guard lock(Mixer::instance().mutex);
    return active_;
}

bool Voice::write(std::span<const float> samples)
{
    std::unique_lock lock(Mixer::instance().mutex);
    ring_.resize(ahead);
    while (!samples.empty()) {
        room_.wait(lock, [&] { return stopped_ || waiting_ < ahead; });
        if (stopped_) return false;
        const size_t end = (first_ + waiting_) % ahead;
        const size_t count = std::min({samples.size(), ahead - waiting_, ahead - end});
        std::copy_n(samples.begin(), count, ring_.begin() + static_cast<ptrdiff_t>(end));
        waiting_ += count;
        samples = samples.subspan(count);
    }
    return !stopped_;
}

void Voice::finish()
{
    const std::lock_guard lock(Mixer::instance().mutex);
    finished_ = true;
}

bool Voice::mixInto(std::span<float> out, float master)
{
    // A voice that has run dry waits until it has enough again: one gap is better than a stutter.
    flowing_ = finished_ || waiting_ >= (flowing_ ? out.size() : enough);
    const size_t count = flowing_ ? std::min(out.size(), waiting_) : 0;
    // The volume changes gradually, as a sudden step would click.
    const float goal = volume_ * master;
    if (gain_ < 0) gain_ = goal;
    const float step = (goal - gain_) / static_cast<float>(std::max<size_t>(count, 1));
    for (size_t i = 0; i < count; ++i) out[i] += ring_[(first_ + i) % ahead] * (gain_ += step);
    if (count > 0) gain_ = goal;

    first_ = (first_ + count) % ahead;
    waiting_ -= count;
    heard_ += static_cast<int64_t>(count / 2);
    room_.notify_all();
    active_ = !finished_ || waiting_ > 0;
    return active_;
}

namespace audio {

double master()
{
    return Mixer::instance().master;
}

void setMaster(double volume)
{
    auto& mixer = Mixer::instance();
    const std::lock_guard lock(mixer.mutex);
    mixer.master = volume;
}

} // namespace audio

} // namespace rt
