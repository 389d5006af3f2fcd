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

// A file for the decoders' threads, which may still be arriving: they wait for what isn't there yet.
class MediaFile {
public:
    MediaFile() = default;
    explicit MediaFile(Bytes whole) : bytes_(std::move(whole)), whole_(true) {}

    // What has come so far, from the beginning.
    void set(Bytes bytes);
    // Nothing more comes.
    void finish();
    // −1 while that isn't known.
    int64_t size();
    // 0 at the end, or when `given up` says so.
    size_t read(int64_t position, std::span<uint8_t> to, const std::function<bool()>& givenUp);

private:
    std::mutex mutex_;
    std::condition_variable more_;
    Bytes bytes_;
    bool whole_ = false;
};

// Decodes one stream of a file from its beginning. Belongs to one thread.
class Decoder {
public:
    // The format is never guessed: some formats are lists of other addresses. Throws BadData when there is no such
    // stream.
    Decoder(std::shared_ptr<MediaFile> file, const char* format, AVMediaType kind, std::function<bool()> givenUp);

    Decoder(const Decoder&) = delete;
    Decoder& operator=(const Decoder&) = delete;

    // None at the end. Damaged parts are left out.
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

// Turns decoded sound into pairs of floats at the mixer's rate. Goes on without a seam from one run of a loop to the
// next.
class Resampler {
public:
    ~Resampler() { swr_free(&context_); }
    Resampler() = default;
    Resampler(const Resampler&) = delete;
    Resampler& operator=(const Resampler&) = delete;

    // Valid until the next call. Throws BadData for an impossible rate.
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
