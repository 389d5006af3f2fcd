#pragma once

#include "game/features/hud/SceneCDGlobal.h"
#include "game/widgets/skin/Component.h"

#include <map>

class CountDownView;
namespace skin {
class Button;
}
namespace ui {
class MAssetLabel;
}

// An entry of the timers panel: an underlined text, and while it waits a countdown with the button that buys it off.
class OneSceneCD : public Container, public virtual IDispose {
public:
    explicit OneSceneCD(SceneCDinfo info);
    ~OneSceneCD() override;
    void init() override;

    const SceneCDinfo& info() const { return info_; }
    int id() const { return info_.id; }
    // Seconds left; 0 when it doesn't count.
    int cdTime() const;
    // Of text and underline.
    void setLabelColor(uint32_t color);
    void dispose() override;

private:
    void showWaiting();
    void showReady();
    void underline(double end, uint32_t color);
    void setClickWidth(double width);
    void checkGuildHighlights() const;
    void counted();
    void clicked() const;
    void clearClicked() const;

    SceneCDinfo info_;
    Ref<ui::MAssetLabel> label_;
    Ref<CountDownView> countdown_;
    Ref<skin::Button> clearButton_;
    const Ref<Shape> underline_ = create<Shape>();
    const Ref<Container> clickArea_ = create<Container>();
};

// The panel itself. Its list is hidden until it has had an entry, and slides out to the left when it is folded.
class SceneCDView : public skin::Container {
public:
    // A node of the timers' layout: one of its top ones, or of those under "others".
    static skin::NodeRef getSkin(std::string_view name);

    void init() override;

    void addData(const SceneCDinfo& info);
    void removeData(int id);
    void setState(SceneCDGlobal::State state);
    int getCDTime(int id) const;
    void setColor(int id, uint32_t color);

private:
    void fold() { setState(SceneCDGlobal::folded); }
    void unfold() { setState(SceneCDGlobal::shown); }
    void layOut();

    skin::Container* main_ = nullptr;
    skin::Button* unfoldButton_ = nullptr;
    std::map<int, Ref<OneSceneCD>> entries_;
    SceneCDGlobal::State state_ = SceneCDGlobal::shown;
};
