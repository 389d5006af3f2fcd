#include "runtime/media/Sound.h"

#include "runtime/event/types.h"
#include "runtime/media/Track.h"
#include "runtime/net/HttpRequest.h"

#include <algorithm>

namespace rt {

namespace {

constexpr int channels = 32;

} // namespace

// --- The channel ---

struct SoundChannel::Playing : Track {
    Playing(std::shared_ptr<MediaFile> file, double volume) : Track(std::move(file), "mp3", volume) {}

    void failed(const std::string& text) override
    {
        if (sound) sound->fail(text);
    }
    void ended() override
    {
        const auto channel = std::exchange(this->channel, nullptr);
        sound = nullptr;
        if (channel) channel->emit(ev::complete);
    }

    // These references keep both objects until the end of the sound. Only the main thread may touch them.
    Ref<SoundChannel> channel;
    Ref<Sound> sound;
};

SoundChannel::SoundChannel(std::shared_ptr<Playing> playing, double volume)
    : playing_(std::move(playing)), volume_(volume)
{
}

SoundChannel::~SoundChannel() = default;

void SoundChannel::setVolume(double volume)
{
    volume_ = volume;
    playing_->setVolume(volume);
}

void SoundChannel::stop()
{
    playing_->stop();
    playing_->sound = nullptr;
    playing_->channel = nullptr; // may be the last reference to this channel
}

double SoundChannel::position() const
{
    return playing_->position();
}

// --- The sound ---

Sound::Sound(Bytes mp3) : file_(std::make_shared<MediaFile>(std::move(mp3))) {}

Sound::Sound(std::string_view address) : address_(address), file_(std::make_shared<MediaFile>()) {}

Sound::~Sound() = default;

void Sound::init()
{
    if (file_->size() < 0) load();
}

void Sound::load()
{
    const auto request = create<HttpRequest>();
    request->load(address_);
    request_ = request;
    // The closures keep the sound until the request has ended.
    const Ref<Sound> self(this);
    request->on(ev::progress, [self](ProgressEvent& event) { self->progress(event.loaded); });
    request->on(ev::complete, [self] {
        self->file_->set(self->request_->bytes());
        self->endLoading();
        self->emit(ev::complete);
    });
    const auto fail = [self](TextEvent& event) {
        self->endLoading();
        self->fail(event.text);
    };
    request->on(ev::ioError, fail);
    request->on(ev::securityError, fail);
}

void Sound::progress(double loaded)
{
    // Each call of bytes() copies all that has come, so it is called only now and then.
    if (loaded < nextTaking_) return;
    nextTaking_ = loaded + std::max(16'384.0, loaded / 8);
    file_->set(request_->bytes());
}

void Sound::fail(const std::string& text)
{
    if (!std::exchange(silent_, true)) emit(TextEvent(ev::ioError, text));
}

Ref<SoundChannel> Sound::play(double start, int extraRepeats, double volume)
{
    if (Voice::playing() >= channels) return nullptr;
    const auto playing = std::make_shared<SoundChannel::Playing>(file_, volume);
    const auto channel = Ref<SoundChannel>::adopt(new SoundChannel(playing, volume));
    playing->channel = channel;
    playing->sound = this;
    playing->play(start, std::max(extraRepeats, 0));
    return channel;
}

void Sound::close()
{
    if (!request_) return;
    silent_ = true; // no error event when the part that has come is too short to play
    endLoading();
}

void Sound::endLoading()
{
    std::exchange(request_, nullptr)->close();
    file_->finish();
}

} // namespace rt
