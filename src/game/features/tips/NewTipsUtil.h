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

// Further data that a request for a tip may have.
struct TipsExtraData {
    static constexpr std::string_view TYPE_BEAST_AWAKE_SUIT = "beastAwakeSuit";
    static constexpr std::string_view TYPE_SIMPLE_HTML = "htmlText";

    Value info;        // the item to compare with; for a ready-built tip, a second one
    std::string type;  // chooses among the tips for one kind of thing
    bool flag = false; // a guild skill also shows its next level
    Ref<List> args;    // free for the caller
    int price = 0;
    int gemRefineLv = 0; // of the item's gems; −1 is the player's own level
};

// A filled tip, and maybe one to compare it with. Without a main one nothing shows.
struct BuiltTips {
    Ref<NewBaseDynamicTips> main;
    Ref<NewBaseDynamicTips> compare;
    int width = -1; // of both tips; −1 follows their lines
};

// Makes a tip with one marked-up text in light blue.
BuiltTips plainTip(std::string_view text, int forceWidth = -1);

// Makes a tip and fills it by calling its member function `fill`. The tip has the class that declares `fill`.
template <class Tip, class Fill, class... Args> BuiltTips filledTip(Fill Tip::*fill, const Args&... arguments)
{
    const auto tip = create<Tip>();
    (tip.get()->*fill)(arguments...);
    return {tip};
}

// The service that shows the one tooltip on the screen. The tip goes with the next request, with hide() and with any
// click. To show a tip for a click, wait until that click has passed.
class NewTipsUtil : public Object {
public:
    static constexpr int OFFSET = 5; // between the tip and what it is about

    static NewTipsUtil& getInstance();
    NewTipsUtil();
    ~NewTipsUtil() override;

    // Shows a tip a tenth of a second later, beside `rect`, which is in stage coordinates.
    // `info` is a marked-up text, a record of a kind that was added, a ready-built tip, or null for something that
    // still loads.
    // `infoX` has no effect. `forceWidth` counts only for texts.
    void show(const Value& info, const Value& infoX, const Rect& rect, const TipsExtraData& data = {},
              int forceWidth = -1);
    void hide();
    const BuiltTips& shown() const { return tips_; }
    // Tells whether the tip that shows, or is about to, was requested for `info`.
    bool isAbout(const Value& info) const { return request_.info.same(info); }

    // Shows a tip at the pointer whenever that comes onto the object. A second call for the object replaces the first.
    // `rect` has no effect.
    void addTipShow(DisplayObject* obj, const Value& info, const Rect& rect = {}, const TipsExtraData& data = {});
    void removeTipShow(DisplayObject* obj);

    // --- The kinds of tips. A second builder for a kind replaces the first ---
    // Adds the tip for the records of a class. When a record fits several classes, the one that was added first counts.
    template <class T> void addKind(BuiltTips (*build)(T& record, const TipsExtraData& data))
    {
        addKind(typeid(T), [build](const Value& info, const TipsExtraData& data) {
            const auto record = info.as<T>();
            return record ? std::optional(build(*record, data)) : std::nullopt;
        });
    }
    // Builds the tip for texts that are requested with a certain TipsExtraData::type.
    using TextBuilder = BuiltTips (*)(std::string_view text);
    void addTextKind(std::string_view type, TextBuilder build) { textKinds_[std::string(type)] = build; }

    // When true, tips glide in and fade out.
    bool ENABLE_EFFECT = false;

private:
    // Returns std::nullopt for a record of another kind.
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
    Request request_; // the request whose tip shows, or is about to
    BuiltTips tips_;
    Ref<Tween> delay_;
    Ref<Timeline> showLine_;
    std::optional<Point> lastPlace_;
    WeakMap<Request> hovered_;
    Weak<Dispatcher> hoveredNow_; // the object under the pointer, while its tip shows
};

using TipsUtil = NewTipsUtil;
