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

// An entry of the timers panel: an underlined text, and during a wait a countdown with the button that ends the wait.
class OneSceneCD : public Container, public virtual IDispose {
public:
    explicit OneSceneCD(SceneCDinfo info);
    ~OneSceneCD() override;
    void init() override;

    const SceneCDinfo& info() const { return info_; }
    int id() const { return info_.id; }
    // Returns the seconds left, or 0 when nothing counts down.
    int cdTime() const;
    // Colours the text and its underline.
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

// The timers panel. Its list is hidden until the first entry comes, and slides out to the left when the panel is
// folded.
class SceneCDView : public skin::Container {
public:
    // Returns a node of the timers' layout, from the top level or from those under "others".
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
