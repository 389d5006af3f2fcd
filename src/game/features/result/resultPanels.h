#pragma once

#include "game/features/result/ResultPanel.h"

// Shown after a fight against monsters: up to two lines of money, and a row of items.
class PveBattleResultPanel : public ResultPanel {
public:
    // These kinds show their rewards after a defeat too.
    static constexpr std::string_view WORLD_BOSS = "worldBoss";
    static constexpr std::string_view DREAM_LAKE = "dreamLake";

    explicit PveBattleResultPanel(std::string_view kind = {});

    const std::string kind;

protected:
    void build() override;
    void place() override;

private:
    // Returns the number of lines.
    int addMoney();
    void addItems(int lines);
};

// Shown after a fight between players: a description, and up to two rewards by name. Takes every click on the game.
class PvpBattleResultPanel : public ResultPanel {
public:
    // The description is marked up: escape the names in it. `onClosed` is called when the shown panel is disposed.
    explicit PvpBattleResultPanel(std::string description = {}, Fn onClosed = {}, bool autoClose = true);

    const std::string description;

protected:
    void build() override;
    void place() override;
    void disposed() override;

private:
    void coverGame();
    void addRows();

    Fn onClosed_;
};

// Shows title and light alone for a moment, then removes itself from the screen.
class SimpleResultPanel : public ResultPanel {
public:
    SimpleResultPanel();

    void setData(RewardList) override {}

protected:
    void build() override;
    void place() override;
    void disposed() override { removeFromParent(); }
};
