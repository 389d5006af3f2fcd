#pragma once

// Opens the panel with the events of the week, their goals and the buttons that claim the rewards. A panel that is
// already open is replaced. The art and the selected event stay from one opening to the next.
void showWeeklyHighlights();
void closeWeeklyHighlights();
