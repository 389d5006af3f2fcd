#pragma once

#include "game/features/tips/NewBaseTips.h"
#include "runtime/base/WeakMap.h"

#include <map>
#include <optional>
#include <typeindex>

namespace rt {
class PointerEvent;
class Timeline;
class Tween;
} // namespace rt

// What a request may bring along.
struct TipsExtraData {
    static constexpr std::string_view TYPE_BEAST_AWAKE_SUIT = "beastAwakeSuit";
    static constexpr std::string_view TYPE_SIMPLE_HTML = "htmlText";

    Value info;        // the item to compare with; beside a ready-built tip a second one
    std::string type;  // chooses among the tips for one kind of thing
    bool flag = false; // a guild skill also shows its next level
    Ref<List> args;    // the caller's
    int price = 0;
    int gemRefineLv = 0; // −1 is the player's own
};

// A filled tip, and maybe one to compare it with. Without a main one nothing shows.
struct BuiltTips {
    Ref<NewBaseDynamicTips> main;
    Ref<NewBaseDynamicTips> compare;
    int width = -1; // of both; −1 follows the lines
};

// One marked-up line in light blue.
BuiltTips plainTip(std::string_view text, int forceWidth = -1);

// A new tip of the class that has this member, filled by it.
template <class Tip, class Fill, class... Args> BuiltTips filledTip(Fill Tip::*fill, const Args&... arguments)
{
    const auto tip = create<Tip>();
    (tip.get()->*fill)(arguments...);
    return {tip};
}

// The one tooltip on the screen. It goes with the next request, with hide() and with any click: who wants one for a
// click asks when the click has passed.
class NewTipsUtil : public Object {
public:
    static constexpr int OFFSET = 5; // between the tip and what it is about

    static NewTipsUtil& getInstance();
    NewTipsUtil();
    ~NewTipsUtil() override;

    // A tenth of a second later, beside `rect`, which is on the stage. `info` is a marked-up text, a record of a kind
    // that was added, a ready-built tip, or none for something that still loads. `infoX` isn't read. `forceWidth` is
    // for texts alone.
    void show(const Value& info, const Value& infoX, const Rect& rect, const TipsExtraData& data = {},
              int forceWidth = -1);
    void hide();
    const BuiltTips& shown() const { return tips_; }

    // The tip shows at the pointer whenever that comes onto the object; `rect` isn't read. A second call replaces.
    void addTipShow(DisplayObject* obj, const Value& info, const Rect& rect = {}, const TipsExtraData& data = {});
    void removeTipShow(DisplayObject* obj);

    // --- The kinds of tips, each added by its own door. A second builder for a kind replaces the first ---
    // For the records of a class. Where several fit, the one added first counts.
    template <class T> void addKind(BuiltTips (*build)(T& record, const TipsExtraData& data))
    {
        addKind(typeid(T), [build](const Value& info, const TipsExtraData& data) {
            const auto record = info.as<T>();
            return record ? std::optional(build(*record, data)) : std::nullopt;
        });
    }
    // For texts whose request has that type.
    using TextBuilder = BuiltTips (*)(std::string_view text);
    void addTextKind(std::string_view type, TextBuilder build) { textKinds_[std::string(type)] = build; }

    // Tips glide in and fade out.
    bool ENABLE_EFFECT = false;

private:
    // Nothing for a record of another kind.
    using Builder = std::function<std::optional<BuiltTips>(const Value&, const TipsExtraData&)>;
    struct Request {
        Value info;
        Rect rect;
        TipsExtraData data;
        int forceWidth = -1;
    };

    void addKind(std::type_index type, Builder build);
    BuiltTips build(const Request& request) const;
    void open();
    void setTipPos(const Rect& onStage);
    void glideIn();
    void rolledOver(PointerEvent& event);
    void left(Event& event);

    std::vector<std::pair<std::type_index, Builder>> kinds_;
    std::map<std::string, TextBuilder, std::less<>> textKinds_;
    Request request_; // while it waits
    BuiltTips tips_;
    Ref<Tween> delay_;
    Ref<Timeline> showLine_;
    std::optional<Point> lastPlace_;
    WeakMap<Request> hovered_;
    Weak<Dispatcher> hoveredNow_; // whose tip shows
};

using TipsUtil = NewTipsUtil;
