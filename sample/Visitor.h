#pragma once

#include "launcher/TarneStarter.h"
#include "runtime/host/TestStage.h"
#include "server/Servers.h"

// Plays the program against the sample's servers, without a window. An object on the stage, also a link, is found by
// its name or by the text that it shows. Whatever doesn't appear within a minute makes the call throw.
class Visitor {
public:
    // `parameters` are added to the program's launch parameters; `width` and `height` are the size of the stage.
    explicit Visitor(const std::filesystem::path& site, TextPairs parameters = {}, int width = 1200, int height = 675);
    ~Visitor();

    const Servers servers;
    TestStage stage;
    std::string nick = "Luna"; // name of the role that will be made

    // Returns the top-most visible object of that name or text, or nullptr.
    DisplayObject* find(std::string_view what) const;
    // Lets that much time pass, frame by frame, and calls `watcher` after each frame.
    void pass(int milliseconds);
    void wait(const std::string& what, const std::function<bool()>& condition);
    void wait(const std::string& what);
    void waitGone(const std::string& what);
    void point(const std::string& what);
    void click(const std::string& what);
    void click(const DisplayObject& object);
    // Clicks the object once its panel has stopped moving.
    void clickWhenStill(const std::string& what);
    void write(const std::string& field, std::string_view text);
    void say(std::string_view text);

    // place() returns where the player's figure stands. clickMap() clicks a point of the map, which has to be in view.
    static Point place();
    void clickMap(Point at);

    // Throws when an error has been traced, or when the site lacked a file, a text, or a picture or sound of a package.
    void checkFaults() const;

    std::function<void()> watcher;

private:
    void watchTexts();

    std::set<std::string> lacked_; // keys of texts, and names in packages, that were missing
    const std::filesystem::path stores_;
    Ref<launcher::TarneStarter> shell_;
};
