#pragma once

#include "launcher/TarneStarter.h"
#include "runtime/host/TestStage.h"
#include "server/Servers.h"

// Plays the program against the sample's servers, without a window. Things on the stage are known by their name, or by
// the text that they show, links too. Whatever doesn't come within a minute throws.
class Visitor {
public:
    // With further launch parameters, and in a window of that size.
    explicit Visitor(const std::filesystem::path& site, TextPairs parameters = {}, int width = 1200, int height = 675);
    ~Visitor();

    const Servers servers;
    TestStage stage;
    std::string nick = "Luna"; // of the role that is made

    // The top-most visible one, or none.
    DisplayObject* find(std::string_view what) const;
    // Each frame is shown to `watcher` too.
    void pass(int milliseconds);
    void wait(const std::string& what, const std::function<bool()>& condition);
    void wait(const std::string& what);
    void waitGone(const std::string& what);
    void point(const std::string& what);
    void click(const std::string& what);
    void click(const DisplayObject& object);
    // Once its panel has taken its place.
    void clickWhenStill(const std::string& what);
    void write(const std::string& field, std::string_view text);
    void say(std::string_view text);

    // Where the player's figure stands, and a click on a place of the map that is in view.
    static Point place();
    void clickMap(Point at);

    // Throws when an error has been traced, or the site lacked a file, a text, or a picture or sound of a package.
    void checkFaults() const;

    std::function<void()> watcher;

private:
    void watchTexts();

    std::set<std::string> lacked_; // keys of texts, and names in packages
    const std::filesystem::path stores_;
    Ref<launcher::TarneStarter> shell_;
};
