#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

class PanelCloseEffectEvent;
class HoverTip;
class RoleHeadIcon;

// The icon of a friend who wrote, or of the guild's chat. It flashes while it is unread, and a click opens the
// conversation.
class FlashIcon : public Container, public ITick, public virtual IDispose {
public:
    enum : int { FRIEND = 1, CLUB = 2 };

    FlashIcon(int serverId, int iconType, int64_t id, std::string nick = {}, int career = 0, int level = 0,
              bool sex = false);
    ~FlashIcon() override;
    void init() override;

    // A new icon is unread, yet begins to flash only with a call of setIsRead(false).
    bool isRead() const { return read_; }
    void setIsRead(bool read);
    // Opens the conversation and marks the icon as read, as a click does.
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
    Ref<RoleHeadIcon> head_; // only for a friend
    PictureRef picture_;     // only for the guild
    Ref<HoverTip> tip_;
};

// The row of FlashIcons. It stands above the notification bar, or in a battle beside the battle's buttons.
class FriendIconList : public Container, public virtual IDispose {
public:
    static constexpr std::string_view NORMAL = "normal";
    static constexpr std::string_view BATTLE = "battle";

    void init() override;

    const std::vector<Ref<FlashIcon>>& list() const { return icons_; }
    // Adds an icon. A contact who has one already keeps it, and it flashes again. A full row drops its first icon.
    void addItem(const Ref<FlashIcon>& icon);
    // Here and in getIcon() `id` matters only for friends.
    void removeIcon(int iconType, int64_t id = 0);
    FlashIcon* getIcon(int iconType, int64_t id = 0) const;
    // Returns whether the row has an icon with the same id.
    bool hasIcon(const FlashIcon& icon) const { return withId(icon.id) != nullptr; }
    void setIconGray(int64_t id, bool isGray);

    void setForm(std::string_view form);
    void show();
    // Only takes the row off the screen. It comes back with the next icon or form.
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
