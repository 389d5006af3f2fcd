#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

#include <memory>

namespace rt {

namespace ev {

inline const EventType sizeKnown{"sizeKnown"};
// A TextEvent.
inline const EventType notFound{"notFound"};
inline const EventType failed{"failed"};

} // namespace ev

// An MP4 with its sound. Emits ev::sizeKnown, then ev::change with each picture, and at its end exactly one of
// "complete", ev::notFound and ev::failed. It keeps itself alive while it plays.
class Video : public Dispatcher {
public:
    Video();
    ~Video() override;

    // Plays a file that was shipped with the program, from its beginning. A video that was playing is closed.
    void play(std::string_view file);
    void play(Bytes mp4);
    // Ends the video without an event. The last picture stays.
    void close();

    // 0 until the size is known.
    int width() const { return width_; }
    int height() const { return height_; }
    // Returns nullptr before the first picture.
    const PixelsRef& picture() const { return picture_; }

private:
    struct Playing;

    void open(Bytes mp4);

    std::shared_ptr<Playing> playing_;
    PixelsRef picture_;
    int width_ = 0;
    int height_ = 0;
};

// Shows a video, stretched over the view's own size. The container that holds the view takes its pointer.
class VideoView : public DisplayObject {
public:
    VideoView(double width, double height) : size_{0, 0, width, height} {}

    Video* video() const { return video_.get(); }
    // Setting none detaches the video.
    void setVideo(Video* video);
    template <class T> void setVideo(const Ref<T>& video) { setVideo(video.get()); }
    bool smooth() const { return smooth_; }
    void setSmooth(bool smooth);

    void paint(Painter& painter) override;
    Rect ownBounds() const override { return size_; }
    bool ownAreaHolds(Point point) const override { return size_.contains(point); }
    bool isPlainNode() const override { return true; }

private:
    void pictureChanged() { contentChanged(); }

    Rect size_;
    Ref<Video> video_;
    bool smooth_ = true;
};

} // namespace rt
