#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/PictureRef.h"
#include "game/features/hud/notices/noticeData.h"
#include "runtime/display/Container.h"

namespace ui {
class MAssetLabel;
class MBitmapButton;
} // namespace ui

// Events of IconBar. The comments name their data.
struct IconBarEvent {
    static constexpr std::string_view ADD_FRIEND_DATA = "IconBarEvent_addFriendData";       // the FriendData
    static constexpr std::string_view REMOVE_FRIEND_DATA = "IconBarEvent_removeFriendData"; // the user id
};

// An icon for the notices of one kind. It holds them oldest first, and shows their number in its corner.
class BaseIcon : public Container, public virtual IDispose {
public:
    using Records = std::vector<Ref<BaseIconData>>;

    explicit BaseIcon(std::string_view pictureName);
    ~BaseIcon() override;
    void init() override;

    const Records& dataList() const { return records_; }
    void addData(Ref<BaseIconData> record);
    // Returns false when the icon doesn't hold the record.
    bool removeData(const BaseIconData* record);
    void removeDataAt(size_t index);
    // Returns whether the record repeats one that the icon holds.
    virtual bool compareData(const BaseIconData&) const { return false; }

    int numLab() const { return number_; }
    // Shows the number from 1 on, and nothing for 0.
    virtual void setNumLab(int number);
    void setNumVisible(bool visible);

    virtual void onClickIcon() {}
    void dispose() override;

private:
    void showPicture(const Ref<Bitmap>& picture);
    void placeNumber();

    std::string pictureName_;
    PictureRef picture_;
    Ref<ui::MBitmapButton> button_;
    Ref<ui::MAssetLabel> label_;
    Records records_;
    int number_ = 0;
};

// A row of BaseIcons, in the order in which they came. Those that don't fit wait unseen at the right. An icon goes with
// its last record. bus::common() emits "updateSetIconBar" when the first icon comes and when the last has gone.
class IconBar : public Container, public ITick {
public:
    IconBar(double iconWidth, double iconHeight, double gap = 2.5, int iconsShown = 5);

    int allIconsNum() const { return static_cast<int>(icons_.size()); }
    double allIconsWidth() const { return pitch_ * allIconsNum(); }

    template <class Icon> std::vector<Ref<Icon>> getAllIcon() const
    {
        std::vector<Ref<Icon>> found;
        for (const auto& icon : icons_)
            if (auto* match = cast<Icon>(icon)) found.emplace_back(match);
        return found;
    }
    template <class Icon> Ref<Icon> getIcon() const
    {
        const auto found = getAllIcon<Icon>();
        return found.empty() ? nullptr : found.front();
    }

    // Adds the record to the first icon of that class, or to a new one. Returns false when the icon refuses the record
    // as a repetition.
    template <class Icon> bool addData(const Ref<typename Icon::Data>& record, bool newIcon = false)
    {
        const Ref<Icon> icon = newIcon ? nullptr : getIcon<Icon>();
        if (icon && icon->compareData(*record)) return false;
        put(icon ? icon : create<Icon>(), record);
        return true;
    }
    void removeData(const BaseIconData* record);
    // Removes the first record of every icon of that class.
    template <class Icon> void removeFirstData()
    {
        for (const auto& icon : getAllIcon<Icon>()) icon->removeDataAt(0);
        dropEmptyIcons();
        announceIfEmpty();
    }
    // Removes an icon with all its records.
    void removeIcon(BaseIcon* icon);

    // Drops expired records once a second. Their senders get no answer.
    void update(int times, double dt) override;

private:
    void put(const Ref<BaseIcon>& icon, Ref<BaseIconData> record);
    void drop(const Ref<BaseIcon>& icon);
    void dropEmptyIcons();
    void announceIfEmpty();

    double pitch_;
    std::vector<Ref<BaseIcon>> icons_;
    int64_t lastScan_ = 0;
};
