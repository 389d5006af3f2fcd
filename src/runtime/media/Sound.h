#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/event/Dispatcher.h"

#include <memory>

namespace rt {

class HttpRequest;
class MediaFile;

// A sound that is being played. Emits "complete" when it ends by itself.
class SoundChannel : public Dispatcher {
public:
    ~SoundChannel() override;

    // Reads back exactly as it was set, also after stop().
    double volume() const { return volume_; }
    void setVolume(double volume);
    void stop();
    // Milliseconds since the sound's beginning.
    double position() const;

private:
    friend class Sound;
    struct Playing;

    explicit SoundChannel(std::shared_ptr<Playing> playing, double volume);

    std::shared_ptr<Playing> playing_;
    double volume_;
};

// An MP3 from a package or an address. Emits "complete" and ev::ioError.
class Sound : public Dispatcher {
public:
    // Takes an MP3 that is there already.
    explicit Sound(Bytes mp3);
    // Begins to load at once. play() may be called before the end of the loading; the sound is heard as soon as enough
    // of it has come.
    explicit Sound(std::string_view address);
    ~Sound() override;
    void init() override;

    // `start` is in milliseconds. A negative number of repeats counts as 0. Returns nullptr when all 32 channels are
    // busy.
    Ref<SoundChannel> play(double start = 0, int extraRepeats = 0, double volume = 1);
    // Ends the loading. What has come stays, and goes on playing.
    void close();

private:
    friend class SoundChannel;

    void load();
    void progress(double loaded);
    void endLoading();
    // Emits only the first error, however often the sound is played.
    void fail(const std::string& text);

    std::string address_;
    std::shared_ptr<MediaFile> file_;
    Ref<HttpRequest> request_; // none once it has loaded
    double nextTaking_ = 0;
    bool silent_ = false;
};

namespace audio {

// The volume of all sounds of the program and of its videos, from 0 to 1.
double master();
void setMaster(double volume);

} // namespace audio

} // namespace rt
