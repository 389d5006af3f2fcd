#pragma once

#include "game/core/text/RichTextInfo.h"
#include "runtime/display/Container.h"

namespace rt {
class PointerEvent;
class TextField;
} // namespace rt

// The unseen area over a link. A click hands its record to the deploy actions.
class LinkTextField : public Container, public virtual IDispose {
public:
    explicit LinkTextField(int width);
    ~LinkTextField() override;
    void init() override;

    // Covers the rest of the first character's line and the beginning of the last one's, when these differ.
    void genClickArea(const Rect& rectStart, const Rect& rectEnd, const TextField& textField);
    void dispose() override;

    // The caller's.
    int linkType = 0;
    double id = 0;
    std::string linkName;

    int line = 0; // of its first character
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

    // Replaces the text; the faces and links of an earlier one stay until clear(). Links come in the order of their
    // positions. One that would wrap begins a new line, and the spans behind it are moved on in `formatList`.
    void appendMessage(std::string_view text, const std::vector<Ref<DeployItemInfo>>& deployList,
                       std::vector<RichTextFormatInfo>& formatList);
    // A click overwrites a link's position: to show a message again, parse it again.
    void appendMessage(RichTextBuildInfo parsed)
    {
        appendMessage(parsed.message, parsed.deployList, parsed.formatList);
    }

    const std::string& text() const;
    TextField& textField() const { return *field_; }
    const std::vector<Ref<LinkTextField>>& links() const { return links_; }

    // As new, with another text field.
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
