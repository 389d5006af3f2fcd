#pragma once

#include "runtime/text/TextField.h"

#include <gtest/gtest.h>

// Uses only the fonts that are shipped with the program, so that tests see the same on every machine.
class TextTest : public testing::Test {
protected:
    TextTest() { rt::fonts::useDevice(false); }

    static rt::Ref<rt::TextField> field(std::string_view text, const rt::TextFormat& format = {})
    {
        auto made = rt::create<rt::TextField>();
        made->setDefaultFormat(format);
        made->setText(text);
        return made;
    }
};
