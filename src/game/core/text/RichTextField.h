#pragma once

#include "game/core/text/RichTextInfo.h"
#include "runtime/display/Container.h"

namespace rt {
class PointerEvent;
class TextField;
} // namespace rt

// The unseen area over a link. A click on it passes the link's record to DeployEventManager.
class LinkTextField : public Container, public virtual IDispose {
public:
    explicit LinkTextField(int width);
    ~LinkTextField() override;
    void init() override;

    // Makes the area cover the rest of the first character's line and the beginning of the last character's line. Does
    // nothing when both are on one line.
    void genClickArea(const Rect& rectStart, const Rect& rectEnd, const TextField& textField);
    void dispose() override;

    // These are for the caller's own use.
    int linkType = 0;
    double id = 0;
    std::string linkName;

    int line = 0; // the line of the link's first character
    Ref<DeployItemInfo> deployInfo;

private:
    void clicked(PointerEvent& click);
};

// Shows a parsed message: wrapped and outlined, with its colours, faces and links.
class RichTextField : public Container, public virtual IDispose {
public:
    explicit RichTextField(double width = 250, bool canSelect = false, int indent = 0);
    ~RichTextField() override;
    void init() override;

    // Replaces the text. The faces and links of an earlier text stay until clear() is called. The links in `deployList`
    // must be in the order of their positions. A link that would wrap begins a new line, and the positions in
    // `formatList` are corrected for that.
    void appendMessage(std::string_view text, const std::vector<Ref<DeployItemInfo>>& deployList,
                       std::vector<RichTextFormatInfo>& formatList);
    // A click on some links overwrites the position in their record. To show a message again, parse it again.
    void appendMessage(RichTextBuildInfo parsed)
    {
        appendMessage(parsed.message, parsed.deployList, parsed.formatList);
    }

    const std::string& text() const;
    TextField& textField() const { return *field_; }
    const std::vector<Ref<LinkTextField>>& links() const { return links_; }

    // Removes the text with its faces and links. A new text field takes the place of the old one.
    void clear();
    void dispose() override;

private:
    void place(const Ref<DeployItemInfo>& record, int position);
    LinkTextField& addLink(const Ref<DeployItemInfo>& record, int position, double width);
    void dropMarks();

    double width_;
    bool canSelect_;
    int indent_;
    Ref<TextField> field_;
    std::vector<Ref<LinkTextField>> links_;
    std::vector<Ref<DisplayObject>> pictures_; // faces and icons
};
