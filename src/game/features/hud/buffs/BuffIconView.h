#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

#include <map>

class BuffItemInfo;
class HoverTip;
struct TipsExtraData;

// A small picture among the buffs, with a tip.
class BuffBarIcon : public Container, public virtual IDispose {
public:
    ~BuffBarIcon() override;
    void dispose() override;

protected:
    BuffBarIcon();
    void loadPicture(std::string_view name);
    void setTip(const Value& about, const TipsExtraData& data);

private:
    PictureRef picture_;
    Ref<HoverTip> tip_;
};

// The icon of a buff, with its number of stacks. It neither counts down nor leaves by itself: the server tells when the
// buff has ended.
class OneBuffIcon : public BuffBarIcon {
public:
    explicit OneBuffIcon(Ref<BuffItemInfo> buff);
    ~OneBuffIcon() override;
    void init() override;

    int templateId() const;

    const Ref<BuffItemInfo> data;
};

// Stands for all bonuses of the guild's talents.
class TalentSkillIcon : public BuffBarIcon {
public:
    void init() override;
};

// Rows of five: one icon for each buff template, by ascending id, and then the guild's talents.
class BuffIconView : public Container {
public:
    void addData(const Ref<BuffItemInfo>& buff);
    // Removes the icon that holds this very record.
    void removeData(const Ref<BuffItemInfo>& buff);
    void addTalentSkillIcon();
    void removeTalentSkillIcon();

    bool hasWorldEXPBuff() const;
    // Returns the place of the template's icon, or −1.
    int getById(int templateId) const;
    OneBuffIcon* getIconById(int templateId) const;

private:
    void removeIcon(int templateId);
    void layOut();

    std::map<int, Ref<OneBuffIcon>> icons_;
    Ref<TalentSkillIcon> talents_;
};
