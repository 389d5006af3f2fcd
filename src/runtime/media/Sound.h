#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/event/Dispatcher.h"

#include <memory>

namespace rt {

class HttpRequest;
class MediaFile;

// One playing of a sound. Emits "complete" when it ends by itself.
class SoundChannel : public Dispatcher {
public:
    ~SoundChannel() override;

    // Reads back exactly what was set, after stop() too.
    double volume() const { return volume_; }
    void setVolume(double volume);
    void stop();
    // Milliseconds from the sound's beginning.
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
    // Already there.
    explicit Sound(Bytes mp3);
    // Loading starts at once; play() may come before its end, and is heard as soon as there is enough.
    explicit Sound(std::string_view address);
    ~Sound() override;
    void init() override;

    // Start in milliseconds. Fewer repeats than 0 are none. None when all 32 channels are busy.
    Ref<SoundChannel> play(double start = 0, int extraRepeats = 0, double volume = 1);
    // Ends the loading. What has come stays, and plays on.
    void close();

private:
    friend class SoundChannel;

    void load();
    void progress(double loaded);
    void endLoading();
    // Tells the first error only, however often it is played.
    void fail(const std::string& text);

    std::string address_;
    std::shared_ptr<MediaFile> file_;
    Ref<HttpRequest> request_; // while it loads
    double nextTaking_ = 0;
    bool silent_ = false;
};

namespace audio {

// 0 to 1, for every sound of the program, the video's too.
double master();
void setMaster(double volume);

} // namespace audio

} // namespace rt
