/*
 * Plays an MP4 with its pictures in step with its sound. Each run has a sound track and a picture
 * thread, which read the same bytes through decoders of their own. The picture thread decodes and
 * converts a frame, waits until the sound has reached its time and leaves it for the main thread,
 * which stores it and emits the events. Closing sets a flag for the picture thread and clears the
 * run's reference to the video, so that what was already posted finds no video and does nothing.
 */
#include "runtime/media/Video.h"

#include "runtime/base/lists.h"
#include "runtime/display/Painter.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"
#include "runtime/media/Track.h"
#include "runtime/storage/AppFiles.h"

#include <chrono>
#include <thread>

extern "C" {
#include <libswscale/swscale.h>
}

namespace rt {

namespace {

using Seconds = std::chrono::duration<double>;

constexpr const char* format = "mp4";

class Converter {
public:
    Converter() = default;
    ~Converter() { sws_freeContext(context_); }
    Converter(const Converter&) = delete;
    Converter& operator=(const Converter&) = delete;

    PixelsRef convert(const AVFrame& frame)
    {
        // The context is reused as long as the size and pixel format stay the same.
        context_ =
            sws_getCachedContext(context_, frame.width, frame.height, static_cast<AVPixelFormat>(frame.format),
                                 frame.width, frame.height, AV_PIX_FMT_RGB32, SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (!context_) throw BadData("its pictures can't be shown");
        const int* colors = sws_getCoefficients(frame.colorspace);
        const bool fullRange = frame.color_range == AVCOL_RANGE_JPEG;
        sws_setColorspaceDetails(context_, colors, fullRange, colors, 0, 0, 1 << 16, 1 << 16);

        // The library writes 16 pixels at a time, even past the end of a row.
        const Pixels wide(frame.width + 15, frame.height);
        // A picture 100 wide gets rows of 115, of which only the first 100 are shown.
        Rect shown = wide.rect();
        shown.width = frame.width;
        const auto pixels = std::make_shared<Pixels>(wide, shown);
        auto* out = reinterpret_cast<uint8_t*>(pixels->row(0));
        const int stride = pixels->stride() * 4;
        sws_scale(context_, frame.data, frame.linesize, 0, frame.height, &out, &stride);
        pixels->opaque = true;
        return pixels;
    }

private:
    SwsContext* context_ = nullptr;
};

} // namespace

// One run of the video. The pictures have a thread of their own, which keeps to the time of the sound.
struct Video::Playing : std::enable_shared_from_this<Playing> {
    explicit Playing(Bytes mp4)
        : file(std::make_shared<MediaFile>(std::move(mp4))), sound(std::make_shared<Track>(file, format, 1))
    {
    }

    void run();
    void showAll();
    void show(PixelsRef picture);
    void takePicture();
    // Returns false when the video was closed.
    bool waitUntil(double seconds);
    double now();
    // Ends the video on the main thread, unless it was closed.
    void end(EventType type, const std::string& text);

    Ref<Video> video; // for the main thread only
    std::shared_ptr<MediaFile> file;
    std::shared_ptr<Track> sound;
    std::atomic<bool> closed = false;

    // The last reading of the sound's clock and the moment it was taken; only the picture thread
    // uses them.
    double soundTime = 0;
    std::chrono::steady_clock::time_point soundTimeAt = std::chrono::steady_clock::now();

    std::mutex mutex;
    PixelsRef next; // until the main thread takes it
};

void Video::Playing::run()
{
    try {
        showAll();
        end(ev::complete, {});
    } catch (const std::exception& error) {
        end(ev::failed, error.what());
    }
}

void Video::Playing::showAll()
{
    Decoder decoder(file, format, AVMEDIA_TYPE_VIDEO, [this] { return closed.load(); });
    Converter converter;
    const double unit = av_q2d(decoder.stream().time_base);
    const double rate = av_q2d(decoder.stream().avg_frame_rate);
    // At 25 pictures a second this is 0.04. An unknown rate of 0/0 gives NaN, fails the comparison
    // and gets the same 0.04.
    const double length = rate > 1 ? 1 / rate : 0.04;
    double time = 0;
    bool any = false;
    while (const AVFrame* frame = decoder.next()) {
        if (frame->best_effort_timestamp != AV_NOPTS_VALUE)
            time = static_cast<double>(frame->best_effort_timestamp) * unit;
        auto picture = converter.convert(*frame);
        if (!waitUntil(time)) return;
        show(std::move(picture));
        // A guess for the next frame, used when that one has no timestamp.
        time += length;
        any = true;
    }
    // Closing before the first picture also leads here, but end() then finds no video and emits
    // nothing.
    if (!any) throw BadData("it has no pictures");
    // The sound may be longer than the pictures.
    while (waitUntil(time) && sound->active()) time = now() + length;
}

bool Video::Playing::waitUntil(double seconds)
{
    while (!closed) {
        const double left = seconds - now();
        if (left <= 0) return true;
        // Short sleeps notice a closing soon and read the sound's clock again, which stands still
        // while the sound waits for data.
        std::this_thread::sleep_for(Seconds(std::min(left, 0.01)));
    }
    return false;
}

// While the sound is active, the time is what has been heard. After that the steady clock goes on
// from the last reading: 0.5 s after a reading of 3.0 it gives 3.5. So pictures go on when the
// sound is shorter or missing.
double Video::Playing::now()
{
    const auto moment = std::chrono::steady_clock::now();
    if (!sound->active()) return soundTime + Seconds(moment - soundTimeAt).count();
    soundTime = static_cast<double>(sound->heard()) / sampleRate;
    soundTimeAt = moment;
    return soundTime;
}

void Video::Playing::show(PixelsRef picture)
{
    const std::lock_guard lock(mutex);
    // A picture still in `next` means that a call is already posted, and that call will take the
    // newer one. A slow main thread thus skips pictures instead of queueing them.
    if (!std::exchange(next, std::move(picture))) loop::post([self = shared_from_this()] { self->takePicture(); });
}

void Video::Playing::takePicture()
{
    PixelsRef picture;
    {
        const std::lock_guard lock(mutex);
        picture.swap(next);
    }
    // Keeps the video alive through the handlers below. One of them may close it, which clears
    // `video`, hence the second look before ev::change.
    const Ref<Video> shown = video;
    if (!shown) return;
    shown->picture_ = picture;
    if (picture->width() != shown->width_ || picture->height() != shown->height_) {
        shown->width_ = picture->width();
        shown->height_ = picture->height();
        shown->emit(ev::sizeKnown);
    }
    if (video) shown->emit(ev::change);
}

void Video::Playing::end(EventType type, const std::string& text)
{
    loop::post([self = shared_from_this(), type, text] {
        const Ref<Video> ended = self->video;
        if (!ended) return;
        // Closed before the event, so that a handler can start the next run without having it
        // closed here.
        ended->close();
        if (type == ev::complete)
            ended->emit(type);
        else
            ended->emit(TextEvent(type, text));
    });
}

Video::Video() = default;
Video::~Video() = default;

void Video::play(std::string_view file)
{
    try {
        play(AppFiles::read(file));
    } catch (const Error& error) {
        // An empty run without sound or thread, there only so that end() has a video to report to.
        open({});
        playing_->end(ev::notFound, error.what());
    }
}

void Video::play(Bytes mp4)
{
    open(std::move(mp4));
    // The sound starts first: otherwise the picture thread could find it inactive and run on the
    // steady clock.
    playing_->sound->play();
    std::thread([playing = playing_] { playing->run(); }).detach();
}

void Video::open(Bytes mp4)
{
    close();
    playing_ = std::make_shared<Playing>(std::move(mp4));
    playing_->video = this;
}

void Video::close()
{
    // Taken out first, so the run outlives this function's use of it even if the video goes with
    // the last line.
    const auto playing = std::exchange(playing_, nullptr);
    if (!playing) return;
    playing->closed = true;
    playing->sound->stop();
    playing->video = nullptr; // may be the last reference to this video
}

void VideoView::setVideo(Video* video)
{
    // Setting the same video again must not touch its handler.
    if (video_ == video) return;
    if (video_) video_->off(ev::change, this, &VideoView::pictureChanged);
    video_ = video;
    if (video_) video_->on(ev::change, this, &VideoView::pictureChanged);
    contentChanged();
}

void VideoView::setSmooth(bool smooth)
{
    if (changed(smooth_, smooth)) contentChanged();
}

void VideoView::paint(Painter& painter)
{
    if (!video_ || !video_->picture()) return;
    const PixelsRef& picture = video_->picture();
    // A picture 320 wide in a view 640 wide is scaled by 2 across; the height is scaled
    // separately.
    painter.image(picture, Matrix::scaling(size_.width / picture->width(), size_.height / picture->height()), smooth_);
}

} // namespace rt
