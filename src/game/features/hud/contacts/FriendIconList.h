#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

class PanelCloseEffectEvent;
class HoverTip;
class RoleHeadIcon;

// A friend who wrote, or the guild's chat. Flashes while it is unread; a click brings the conversation up.
class FlashIcon : public Container, public ITick, public virtual IDispose {
public:
    enum : int { FRIEND = 1, CLUB = 2 };

    FlashIcon(int serverId, int iconType, int64_t id, std::string nick = {}, int career = 0, int level = 0,
              bool sex = false);
    ~FlashIcon() override;
    void init() override;

    // A new icon is unread, yet only begins to flash when this is written.
    bool isRead() const { return read_; }
    void setIsRead(bool read);
    // What a click does.
    void maxChatPanel();

    void update(int times, double dt) override;
    void dispose() override;

    const int iconType;
    const int64_t id;

private:
    void showPicture();

    int serverId_;
    std::string nick_;
    int career_;
    int level_;
    bool sex_;
    bool read_ = false;
    int phase_ = 0;
    Ref<RoleHeadIcon> head_; // a friend's
    PictureRef picture_;     // the guild's
    Ref<HoverTip> tip_;
};

// The row of those icons, above the notification bar; in a battle beside its buttons.
class FriendIconList : public Container, public virtual IDispose {
public:
    static constexpr std::string_view NORMAL = "normal";
    static constexpr std::string_view BATTLE = "battle";

    void init() override;

    const std::vector<Ref<FlashIcon>>& list() const { return icons_; }
    // A contact who has an icon keeps it, and it flashes again. A full row drops its first icon.
    void addItem(const Ref<FlashIcon>& icon);
    // The id counts for friends only.
    void removeIcon(int iconType, int64_t id = 0);
    FlashIcon* getIcon(int iconType, int64_t id = 0) const;
    // One with the same id.
    bool hasIcon(const FlashIcon& icon) const { return withId(icon.id) != nullptr; }
    void setIconGray(int64_t id, bool isGray);

    void setForm(std::string_view form);
    void show();
    // Only takes it off the screen: it comes back with the next icon or form.
    void dispose() override;

private:
    FlashIcon* withId(int64_t id) const;
    void drop(const Ref<FlashIcon>& icon);
    void rearrange();
    void place();
    void panelClosing(PanelCloseEffectEvent& event);

    std::vector<Ref<FlashIcon>> icons_;
    bool inBattle_ = false;
};
