#pragma once

// Shows the icons that no message brings: those that are always there, and those that follow a model from now on.
void showStandingIcons();
