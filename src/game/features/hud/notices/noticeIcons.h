#pragma once

#include "game/features/hud/notices/IconBar.h"

#include <algorithm>

class DataEvent;
class HoverTip;

// An icon for records of one class. It holds at most one record for each value of the field `key`.
template <class D, auto key> class KeyedIcon : public BaseIcon {
public:
    using Data = D;
    using BaseIcon::BaseIcon;

    std::vector<Ref<Data>> records() const
    {
        std::vector<Ref<Data>> typed;
        for (const auto& record : dataList())
            if (auto* match = cast<Data>(record)) typed.emplace_back(match);
        return typed;
    }

    bool compareData(const BaseIconData& record) const override
    {
        const auto* other = cast<const Data>(&record);
        return other && std::ranges::any_of(records(), [&](const auto& held) { return (*held).*key == other->*key; });
    }

protected:
    // Returns the record that a click answers, or nullptr.
    Ref<Data> oldest() const { return dataList().empty() ? nullptr : cast<Data>(dataList().front()); }
};

// A click takes the oldest invitation off the bar and asks the player about it.
class ClubIcon : public KeyedIcon<ClubData, &ClubData::clubName> {
public:
    ClubIcon() : KeyedIcon("141001") {}
    void onClickIcon() override;
};

// A click opens the panel of the requests.
class FriendIcon : public KeyedIcon<FriendData, &FriendData::userID> {
public:
    FriendIcon() : KeyedIcon("82001") {}
    void onClickIcon() override;
};

// A click asks the player about the oldest invitation for ten seconds. The scene sends the answer.
class DoubleSitIcon : public KeyedIcon<DoubleSitData, &DoubleSitData::playerID> {
public:
    DoubleSitIcon() : KeyedIcon("161001") {}
    void init() override;
    void onClickIcon() override;
    void dispose() override;

private:
    void withdrawn(DataEvent& event);
};

// A click hands all players who ask for an invitation to the marriage module.
class MarryIcon : public KeyedIcon<MarryIconData, &MarryIconData::playerId> {
public:
    MarryIcon() : KeyedIcon("marry_4") {}
    void onClickIcon() override;
};

// A click asks the player about the divorce. The icon stays until the question is answered.
class MarryDivorceIcon : public KeyedIcon<MarryDivorceData, &MarryDivorceData::uid> {
public:
    MarryDivorceIcon() : KeyedIcon("marry_2") {}
    void onClickIcon() override;

private:
    Weak<Container> question_;
};

class MarryDivorceAnswerIcon : public KeyedIcon<MarryDivorceAnswerData, &MarryDivorceAnswerData::uid> {
public:
    MarryDivorceAnswerIcon() : KeyedIcon("marry_3") {}
    void onClickIcon() override;
};

// Shows while the player is on an escort, without a number. A click walks to where the goods are handed in.
class TransportIcon : public BaseIcon {
public:
    using Data = TransportData;

    TransportIcon();
    ~TransportIcon() override;
    bool compareData(const BaseIconData&) const override { return true; }
    void setNumLab(int) override {}
    void onClickIcon() override;

private:
    Ref<HoverTip> tip_;
};
