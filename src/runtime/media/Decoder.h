#pragma once

#include "runtime/base/Bytes.h"

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

namespace rt {

// A file for the decoders' threads. It may still be arriving: decoders wait for what isn't there yet.
class MediaFile {
public:
    MediaFile() = default;
    explicit MediaFile(Bytes whole) : bytes_(std::move(whole)), whole_(true) {}

    // Sets what has come so far, from the file's beginning.
    void set(Bytes bytes);
    // Tells that nothing more comes.
    void finish();
    // −1 while the size isn't known.
    int64_t size();
    // Returns how many bytes were read: 0 at the file's end, or once `givenUp` returns true.
    size_t read(int64_t position, std::span<uint8_t> to, const std::function<bool()>& givenUp);

private:
    std::mutex mutex_;
    std::condition_variable more_;
    Bytes bytes_;
    bool whole_ = false;
};

// Decodes one stream of a file from its beginning. Only one thread may use it.
class Decoder {
public:
    // Takes the format's name, for some formats that could be guessed are lists of other addresses. Throws BadData when
    // the file has no such stream.
    Decoder(std::shared_ptr<MediaFile> file, const char* format, AVMediaType kind, std::function<bool()> givenUp);

    Decoder(const Decoder&) = delete;
    Decoder& operator=(const Decoder&) = delete;

    // Returns nullptr at the end. Damaged parts are left out.
    const AVFrame* next();
    const AVStream& stream() const { return *stream_; }

private:
    struct Free {
        void operator()(AVIOContext* io) const;
        void operator()(AVFormatContext* input) const { avformat_close_input(&input); }
        void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
        void operator()(AVPacket* packet) const { av_packet_free(&packet); }
        void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    };
    template <class T> using Held = std::unique_ptr<T, Free>;

    static int read(void* self, uint8_t* to, int size);
    static int64_t seek(void* self, int64_t offset, int whence);
    void feed();

    std::shared_ptr<MediaFile> file_;
    std::function<bool()> givenUp_;
    int64_t position_ = 0;
    Held<AVIOContext> io_;
    Held<AVFormatContext> input_;
    Held<AVCodecContext> codec_;
    Held<AVPacket> packet_{av_packet_alloc()};
    Held<AVFrame> frame_{av_frame_alloc()};
    AVStream* stream_ = nullptr;
};

// Turns decoded sound into pairs of floats at the mixer's rate. In a loop, one run goes on into the next without a gap.
class Resampler {
public:
    ~Resampler() { swr_free(&context_); }
    Resampler() = default;
    Resampler(const Resampler&) = delete;
    Resampler& operator=(const Resampler&) = delete;

    // The result is valid until the next call. Throws BadData for an impossible rate.
    std::span<const float> convert(const AVFrame& frame);

private:
    void open(const AVFrame& frame);

    SwrContext* context_ = nullptr;
    int rate_ = 0;
    int format_ = -1;
    int channels_ = 0;
    std::vector<float> out_;
};

} // namespace rt
